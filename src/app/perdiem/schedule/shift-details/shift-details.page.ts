import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';
import type { ModalController } from '@ionic/angular/modal-controller';
import type { ClientShiftSummary } from '../../facility-records';

export interface ShiftDetailsOptions {
  /** The facility, profession and specialty to show. */
  readonly shiftDetails: Partial<ClientShiftSummary>;
  /** "jobSearch": only shifts that fit the saved job preference. */
  readonly isFrom?: 'jobSearch' | 'submittals' | 'APPROVED';
  /** The candidate goes on to the facility's compliance file; the sheet is closed by then. */
  readonly onShiftApply?: () => void;
  readonly onWithdraw?: () => void;
}

/** A facility with its open per-diem shifts, and the way to work there. */
export class ShiftDetailsPage {
  /** Ends when the sheet is closed. */
  static async open(modals: ModalController, { shiftDetails }: ShiftDetailsOptions): Promise<void> {
    const sheet = await PlainSheetComponent.open(modals, shiftDetails.clientName ?? 'Facility');
    await sheet.onDidDismiss();
  }
}
