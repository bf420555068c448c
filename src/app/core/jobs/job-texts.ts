import { differenceInDates, formatDate } from '../calculations';
import type { JobRecord } from './job-record';

type Role = Pick<JobRecord, 'profession' | 'specialty'>;

/** As "Registered Nurse | ICU"; the bar begins no line. */
export function roleLine({ profession, specialty }: Role): string {
  return [profession, specialty].filter(Boolean).join('\u00a0| ');
}

/** The same among jobs of all types: "Registered Nurse | ICU - Travel". */
export function roleWithType(job: Role & Pick<JobRecord, 'jobType'>): string {
  const jobType = job.jobType === 'Permanent' ? 'Staff' : job.jobType;
  // The dash ends a line and begins none.
  return [roleLine(job), jobType].filter(Boolean).join('\u00a0- ');
}

/** As "Austin, TX". */
export function placeLine({ city, stateCode }: Pick<JobRecord, 'city' | 'stateCode'>): string {
  return [city, stateCode].filter(Boolean).join(', ');
}

/** As "12 miles from home"; the platform gives whole miles, and 0 for the nearest. */
export function milesFromHome(distance: number | null | undefined): string | undefined {
  if (distance == null) return undefined;
  if (distance < 1) return 'Less than a mile from home';
  return distance === 1 ? '1 mile from home' : `${distance} miles from home`;
}

/** When a job starts, seen from now: "ASAP", in one or two days, or its date. */
export function startText(startDate: string | undefined, now: Date): string {
  const days = startDate ? differenceInDates(now, startDate) : 0;
  if (!startDate || days <= 0) return 'ASAP';
  if (days === 1) return '1 day to start';
  return days === 2 ? '2 days to start' : (formatDate(startDate, 'MM/DD/YYYY') ?? '');
}

/** What a screen reader calls the card of a job or facility. Whoever speaks to the phone says how it begins. */
export function recordName(
  record: Role & Pick<JobRecord, 'clientName' | 'city' | 'stateCode'>,
  role = roleLine(record),
): string {
  return [role.replaceAll('\u00a0', ' '), record.clientName, placeLine(record)]
    .filter(Boolean)
    .join(', ');
}
