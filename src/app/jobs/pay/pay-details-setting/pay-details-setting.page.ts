import type { ModalController } from '@ionic/angular/modal-controller';
import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';

/** The candidate's standing choice of housing, travel allowance and benefits. */
export class PayDetailsSettingPage {
  static open(modals: ModalController): Promise<HTMLIonModalElement> {
    return PlainSheetComponent.open(modals, 'Pay Package Settings');
  }
}
