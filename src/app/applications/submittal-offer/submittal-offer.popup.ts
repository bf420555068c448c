import type { SubmittalActionRequest } from '@app/core/api/submittal-records';
import type { OfferResponseStatus } from '@app/core/options';
import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';
import type { ModalController } from '@ionic/angular/modal-controller';

export interface SubmittalOfferOptions {
  readonly type: OfferResponseStatus;
  /** Sends the answer. The sheet stays open for another try while this gives false. */
  readonly send: (answer: SubmittalActionRequest) => Promise<boolean>;
}

/** Asks why an offer is declined or an application withdrawn, or under which conditions it is accepted. */
export class SubmittalOfferPopup {
  /** True once the answer is sent. */
  static readonly open: (
    modals: ModalController,
    options: SubmittalOfferOptions,
  ) => Promise<boolean> = async (modals) => {
    const sheet = await PlainSheetComponent.open(modals, 'Withdraw Submittal');
    return (await sheet.onDidDismiss<boolean>()).data ?? false;
  };
}
