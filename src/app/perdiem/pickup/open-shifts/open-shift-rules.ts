import type { OpenShiftOfDay } from '../../schedule-records';
import type { OpenShift } from '../../shift-records';

export interface ShiftOfCard extends OpenShiftOfDay {
  readonly shift: OpenShift;
}

/** In the words of the schedule's cards. */
export function cardOf(shift: OpenShift): ShiftOfCard {
  return {
    ...shift,
    shift,
    clientName: shift.facilityName,
    rate: shift.payRate,
    shiftName: shift.shift,
    startDate: shift.shiftDate,
  };
}
