import type { JobRecord } from './job-record';

/** As "Registered Nurse | ICU". */
export function roleLine({
  profession,
  specialty,
}: Pick<JobRecord, 'profession' | 'specialty'>): string {
  return [profession, specialty].filter(Boolean).join(' | ');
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

/** What a screen reader calls the card of a job or facility. */
export function recordName(
  record: Pick<JobRecord, 'profession' | 'specialty' | 'clientName' | 'city' | 'stateCode'>,
): string {
  return [roleLine(record), record.clientName, placeLine(record)].filter(Boolean).join(', ');
}
