import type { JobRecord } from '@app/core/jobs/job-record';
import type { ClientShiftSummary } from '@app/perdiem/facility-records';
import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';
import type { ModalController } from '@ionic/angular/modal-controller';

export interface ApplyPopupOptions {
  /** What the person comes back to after signing in. */
  readonly jobDetail?: JobRecord;
  readonly shiftDetail?: ClientShiftSummary;
  readonly isFromShift?: boolean;
}

/** Tells visitors what needs an account, and leads them to the registration or sign-in. */
export class ApplyPopupComponent {
  static readonly open: (modals: ModalController, options?: ApplyPopupOptions) => Promise<void> =
    async (modals) => {
      await PlainSheetComponent.open(modals, 'Get Access');
    };
}
