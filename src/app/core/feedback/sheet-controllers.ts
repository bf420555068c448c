import { Service } from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';
import { PopoverController } from '@ionic/angular/popover-controller';

// Ionic provides its own only together with everything else, which would bring sheets and popovers into the
// first download.

@Service()
export class SheetController extends ModalController {}

@Service()
export class BubbleController extends PopoverController {}
