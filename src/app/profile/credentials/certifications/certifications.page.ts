import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';
import type { ModalController } from '@ionic/angular/modal-controller';

/** The candidate's certificates and credentials. */
export class CertificationsPage {
  /** Ends when the sheet is closed. */
  static async open(modals: ModalController): Promise<void> {
    const sheet = await PlainSheetComponent.open(modals, 'Certifications');
    await sheet.onDidDismiss();
  }
}
