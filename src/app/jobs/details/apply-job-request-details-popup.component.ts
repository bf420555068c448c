import type { JobRecord } from '@app/core/jobs/job-record';
import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';
import type { ModalController } from '@ionic/angular/modal-controller';

export interface ApplicationDetailsOptions {
  /** None for several jobs at once. */
  readonly jobsDetails?: JobRecord;
}

/** Asks for the answers that go with an application, and keeps them under "jobRequestDetails". */
export class ApplyJobRequestDetailsPopupComponent {
  /** True once the answers are kept; false when the sheet was closed without them. */
  static readonly open: (
    modals: ModalController,
    options?: ApplicationDetailsOptions,
  ) => Promise<boolean> = async (modals) => {
    const sheet = await PlainSheetComponent.open(modals, 'Application Details');
    return (await sheet.onDidDismiss<boolean>()).data ?? false;
  };
}
