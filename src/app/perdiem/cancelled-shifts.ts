import { inject, Service } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import { dial } from '@app/core/device/dialler';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { RestOfSending } from '@app/core/requests/rest-of-sending';
import { ShiftService } from './shift.service';
import type { PrnShiftDetail } from './shift-records';
import { ShiftStanding } from './shift-standing';
import { shiftKind } from './shift-status-rules';

type CancelledShift = Pick<
  PrnShiftDetail,
  | 'orderId'
  | 'clientName'
  | 'shiftDate'
  | 'autoBackfillShift'
  | 'vmsId'
  | 'prnHotlineMessage'
  | 'prnHotlineNumber'
>;

/** What follows the cancellation of a shift: somebody else is looked for, and the facility's hotline hears of it. */
@Service()
export class CancelledShifts {
  private readonly feedback = inject(FeedbackService);
  private readonly shifts = inject(ShiftService);
  private readonly standing = inject(ShiftStanding);

  readonly rest = new RestOfSending<CancelledShift>({
    kind: 'shiftCancellations',
    hasArrived: (orderId) => this.isCancelled(orderId),
    complete: (_, shift) => this.complete(shift),
    // A ward would wait for somebody who believes that the shift is cancelled.
    tellLost: ({ clientName, shiftDate }) =>
      this.feedback.tell(
        `Your cancellation didn’t reach us: you are still scheduled at ${clientName} on ${formatDate(shiftDate, 'EEEE, MMMM d')}. Please try again.`,
      ),
  });

  /** Of a shift that was booked: a cancelled one may have been removed from the schedule since. */
  async isCancelled(orderId: number): Promise<boolean> {
    const { submittalStatus } = await this.standing.of(orderId);
    return shiftKind({ candOrderStatusCode: submittalStatus }) !== 'booked';
  }

  /** Ends when the candidate has read it. A shift of another system has to be cancelled by phone, too. */
  private async complete(shift: CancelledShift): Promise<void> {
    const { orderId, autoBackfillShift, vmsId, prnHotlineMessage, prnHotlineNumber } = shift;
    if (autoBackfillShift) this.shifts.autobackfillOnCancelShift(orderId);
    const isCallNeeded = Boolean(vmsId && prnHotlineNumber);
    await this.feedback.tell({
      hiderHeader: true,
      message: (vmsId && prnHotlineMessage) || 'Your shift has been cancelled.',
      buttons: [isCallNeeded ? 'Call' : 'OK'],
    });
    if (isCallNeeded) dial(prnHotlineNumber ?? '');
  }
}
