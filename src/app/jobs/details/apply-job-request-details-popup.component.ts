import type { JobRequestDetails } from '@app/core/jobs/application-details';
import type { JobRecord } from '@app/core/jobs/job-record';
import type { SelectOption } from '@app/core/select-option';
import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';
import type { ModalController } from '@ionic/angular/modal-controller';

export interface ApplicationDetailsOptions {
  /** None for several jobs at once. */
  readonly jobsDetails?: JobRecord;
  readonly preFilledFormFields?: { readonly timeToContact?: SelectOption } | undefined;
  /** Given before, for an application that failed: they take the place of all others. */
  readonly answers?: JobRequestDetails | undefined;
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
