import type { JobRecord } from '@app/core/jobs/job-record';
import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';
import type { ModalController } from '@ionic/angular/modal-controller';
import { roleLine } from '../job-texts';

export interface JobDetailsOptions {
  readonly jobsDetails: JobRecord;
  /** The segment of the list that the job was opened from. */
  readonly selectedSegment?: string;
  /** The candidate withdrew the application. */
  readonly onWithdraw?: () => void;
  /** The job turned out to be closed or applied for; the sheet is closed by then. */
  readonly onJobClosed?: () => void;
  /** The job as it was fetched again. */
  readonly resetJobIdData?: (job: JobRecord) => void;
}

/** One job with everything that is known about it, and the way to apply. */
export class JobDetailsPage {
  /** Ends when the sheet is closed; true: the candidate has applied. */
  static async open(modals: ModalController, { jobsDetails }: JobDetailsOptions): Promise<boolean> {
    const sheet = await PlainSheetComponent.open(modals, roleLine(jobsDetails));
    return (await sheet.onDidDismiss<boolean>()).data ?? false;
  }
}
