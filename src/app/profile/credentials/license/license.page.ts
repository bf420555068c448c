import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';
import type { ModalController } from '@ionic/angular/modal-controller';

/** The candidate's professional licences. */
export class LicensePage {
  /** Ends when the sheet is closed. */
  static async open(modals: ModalController): Promise<void> {
    const sheet = await PlainSheetComponent.open(modals, 'Licenses');
    await sheet.onDidDismiss();
  }
}
