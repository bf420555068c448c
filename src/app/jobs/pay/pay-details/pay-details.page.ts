import type { JobRecord } from '@app/core/jobs/job-record';
import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';
import type { ModalController } from '@ionic/angular/modal-controller';
import type { JobMatchDetails } from '../../calls/job-replies';

export interface PayDetailsOptions {
  readonly jobsDetails: JobRecord;
  /** Fetched when the opener doesn't have it. */
  readonly matchingData?: JobMatchDetails | undefined;
  /** The candidate's deal sheet for this job, when there is one. */
  readonly dealsheetId?: number | null | undefined;
  readonly showPayPredictor?: boolean;
  /** Starts with the package without tax-free pay. */
  readonly taxChecked?: boolean;
  /** Looks first whether the candidate lives too close to the facility. */
  readonly onViewPayDetailsClick?: boolean;
  readonly selectedSegment?: string | undefined;
  /** The candidate's address has changed: the job's distance is to be fetched anew. */
  readonly resetJobDetails?: () => void;
}

/** What a job pays a week, and the package that the candidate shapes and applies with. */
export class PayDetailsPage {
  /** Ends when the sheet is closed; true: the candidate has applied. */
  static readonly open: (modals: ModalController, options: PayDetailsOptions) => Promise<boolean> =
    async (modals) => {
      const sheet = await PlainSheetComponent.open(modals, 'Paylumen™');
      return (await sheet.onDidDismiss<boolean>()).data ?? false;
    };
}
