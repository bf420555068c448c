import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';
import type { ModalController } from '@ionic/angular/modal-controller';

/** How to get to the first per-diem shift. */
export class PerDiemHelpComponent {
  static open(modals: ModalController): Promise<HTMLIonModalElement> {
    return PlainSheetComponent.open(modals, 'Start Picking Up Shifts!');
  }
}
