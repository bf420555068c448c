import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';
import type { ModalController } from '@ionic/angular/modal-controller';

/** Change of the password, and removal of the account. */
export class UpdatePasswordComponent {
  static open(modals: ModalController): Promise<HTMLIonModalElement> {
    return PlainSheetComponent.open(modals, 'Password/Username');
  }
}
