/** Shifts of a week and hours of a shift. */
export interface ShiftPattern {
  readonly shifts: number;
  readonly hours: number;
}

const MOST_SHIFTS = 7;
const MOST_HOURS = 18;

/** The pattern of a job; none where no overtime can be estimated for it. */
export function shiftPattern(
  shiftPerWeek: number | string | null | undefined,
  weeklyHours: number | undefined,
): ShiftPattern | undefined {
  const shifts = Number(shiftPerWeek);
  const hours = Math.floor((weeklyHours ?? 0) / shifts);
  const isPossible = shifts >= 1 && shifts <= MOST_SHIFTS && hours >= 1 && hours <= MOST_HOURS;
  return isPossible ? { shifts, hours } : undefined;
}

/** Weeks that are at least as long as the job's own. */
export function longerPatterns({ shifts, hours }: ShiftPattern) {
  return { shifts: range(shifts, MOST_SHIFTS), hours: range(hours, MOST_HOURS) };
}

function range(first: number, last: number): readonly number[] {
  return Array.from({ length: last - first + 1 }, (_, index) => first + index);
}
