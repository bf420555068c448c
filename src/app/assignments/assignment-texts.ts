import type { AssignmentCard } from '@app/core/api/assignment-card';
import { daysUntil, formatDate } from '@app/core/calculations';
import { JobType } from '@app/core/options';
import type { AssignmentJob } from './assignment-records';

/** "01/05/2026 - 04/04/2026" */
export function dateLine(dates: Pick<AssignmentJob, 'startDate' | 'endDate'>): string {
  return [dates.startDate, dates.endDate]
    .flatMap((day) => formatDate(day, 'MM/DD/YYYY') ?? [])
    .join(' - ');
}

/** What stands before the number of days. */
export function dayLabel(
  { jobStatus, jobTypeId }: Pick<AssignmentCard, 'jobStatus' | 'jobTypeId'>,
  days: number,
): string {
  if (jobTypeId === JobType.Staff) return days < 0 ? 'Start past' : 'Starts in';
  return jobStatus === 'ACTIVE' ? 'Ending in' : 'Begins in';
}

/** A permanent position has no end that the lists would tell. */
export function cardDates({ startDate, endDate, jobTypeId }: AssignmentCard): string {
  return dateLine({ startDate, endDate: jobTypeId === JobType.Staff ? null : endDate });
}

/** None unless every part is known. */
export function addressLine(
  assignment: Pick<AssignmentCard, 'addressLine1' | 'cityName' | 'stateName' | 'zipcode'>,
): string | undefined {
  const { addressLine1, cityName, stateName, zipcode } = assignment;
  const parts = [addressLine1, cityName, stateName, zipcode];
  return parts.every(Boolean) ? parts.join(', ') : undefined;
}

/** "120 Harbor Drive, ME, Portland, 04102", of the parts that are known; none without a street. */
export function facilityAddress({ clientAddress, state, clientCity, zip }: AssignmentJob): string {
  if (!clientAddress) return '';
  return [clientAddress.trim(), state, clientCity, zip].filter(Boolean).join(', ');
}

/** How the candidate has answered whether to stay longer. */
export function extensionStatus(status: AssignmentCard['extensionRequestStatus']): string {
  if (status === 'YES') return 'Yes';
  return status === 'UNSURE' ? 'Unsure' : 'No';
}

/**
 * Days until an assignment begins, or ends once it is running; negative when that day has passed, none when it
 * isn't known.
 */
export function calculateDates(
  assignment: Pick<AssignmentCard, 'jobStatus' | 'jobTypeId' | 'startDate' | 'endDate'>,
  today?: Date,
): number | undefined {
  const { jobStatus, jobTypeId, startDate, endDate } = assignment;
  const isToBegin = jobStatus === 'BOOKED' || jobTypeId === 'PERM';
  const day = isToBegin ? startDate : endDate;
  return day ? daysUntil(day, today) : undefined;
}
