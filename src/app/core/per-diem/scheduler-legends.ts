import { isPelmoranEdition } from '../settings/environment';
import { ShiftStatus } from './per-diem-codes';

/** An entry of the legend under the scheduler calendars. */
export interface SchedulerLegend {
  readonly label: string;
  /** Style class that gives the colour. */
  readonly bgcolor: string;
  readonly showInLegends: boolean;
  /** Shown when the entry is tapped. */
  readonly onClickMsg?: string;
}

export const SchedulerLegends = {
  confirmed: {
    label: 'Confirmed',
    bgcolor: 'sch-confirmed',
    showInLegends: true,
    onClickMsg: isPelmoranEdition
      ? 'You are confirmed and on the schedule to work this shift.'
      : 'Both you and facility have confirmed the shift.',
  },
  offered: {
    label: 'Offered',
    bgcolor: 'sch-pending',
    showInLegends: true,
    onClickMsg: 'You have been offered the shift by the facility.',
  },
  requested: {
    label: 'Requested',
    bgcolor: 'sch-requested',
    showInLegends: true,
    onClickMsg: isPelmoranEdition
      ? 'We are processing your request.'
      : 'You requested to work this shift.',
  },
  completed: { label: 'Completed', bgcolor: 'sch-completed', showInLegends: false },
  cancelled: {
    label: 'Cancelled',
    bgcolor: 'sch-cancelled',
    showInLegends: true,
    onClickMsg: 'Your shift has been cancelled.',
  },
} as const satisfies Record<string, SchedulerLegend>;

/** How the shifts of one status look in a list, and what can be done with them. */
export interface SchedulerShiftStatus {
  readonly label: string;
  readonly statusCode: ShiftStatus;
  readonly colorCode: string;
  /** None: no button. */
  readonly buttonLabel?: string;
  readonly showInLegends: boolean;
}

function shiftStatuses(buttons: {
  readonly details: string;
  readonly withdraw: string;
  readonly review: string;
  readonly remove?: string;
}): readonly SchedulerShiftStatus[] {
  const row = (
    statusCode: ShiftStatus,
    { label, bgcolor, showInLegends }: SchedulerLegend,
    buttonLabel?: string,
  ): SchedulerShiftStatus => ({
    label,
    statusCode,
    colorCode: bgcolor,
    buttonLabel,
    showInLegends,
  });
  return [
    row(ShiftStatus.CONFIRMED, SchedulerLegends.confirmed, buttons.details),
    row(ShiftStatus.COMPLETED, SchedulerLegends.completed, buttons.details),
    row(ShiftStatus.CANDIDATE_CONFIRMED, SchedulerLegends.requested, buttons.withdraw),
    row(ShiftStatus.SCHEDULED, SchedulerLegends.offered, buttons.review),
    row(ShiftStatus.CLIENT_CONFIRMED, SchedulerLegends.offered, buttons.review),
    row(ShiftStatus.CANCELLED, SchedulerLegends.cancelled, buttons.remove),
  ];
}

/** For the scheduler calendars. */
export const SchedulerShiftStatuses = shiftStatuses({
  details: 'View Details',
  withdraw: 'Withdraw Shift',
  review: 'Review Offer',
});

/** For the candidate's own schedule. */
export const SchedulerShiftStatusesShort = shiftStatuses({
  details: 'Details',
  withdraw: 'Withdraw',
  review: 'View Offer',
  remove: 'Remove',
});

/**
 * How one shift of a list is shown; none for a status without a row. A scheduled shift that the candidate
 * asked for reads as requested, not as offered.
 */
export function shiftStatusRow(
  shift: { readonly candOrderStatusCode?: string; readonly clientRequested?: string },
  statuses: readonly SchedulerShiftStatus[],
): SchedulerShiftStatus | undefined {
  const asked =
    shift.candOrderStatusCode === ShiftStatus.SCHEDULED && shift.clientRequested !== 'Yes';
  const code = asked ? ShiftStatus.CANDIDATE_CONFIRMED : shift.candOrderStatusCode;
  return statuses.find((row) => row.statusCode === code);
}
