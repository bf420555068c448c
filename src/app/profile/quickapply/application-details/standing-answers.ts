import { beginWithCapital } from '@app/core/forms/spelling';
import type { JobRequestDetails } from '@app/core/jobs/application-details';
import { startDayToCome } from '@app/core/jobs/start-day';
import { BestTimeToContactOptions } from '@app/core/options';
import type { JobApplicationDTO } from '../../profile-summary';

/** What the form holds. */
interface AnswersForm {
  /** "YYYY-MM-DD", like all days here. */
  readonly startDate: string | null;
  /** The code of one of `BestTimeToContactOptions`. */
  readonly timeToContact: string | number | null;
  /** None while it was never asked for; an empty list says that no time off is wanted. */
  readonly timeOffRequests: readonly string[] | null;
  readonly specialRequests: string | null;
}

/** What the platform keeps, and the next application begins with. */
export interface StandingAnswers extends JobRequestDetails {
  readonly selectedNoneValue: boolean | null;
}

export const noAnswers: AnswersForm = {
  startDate: null,
  timeToContact: null,
  timeOffRequests: null,
  specialRequests: null,
};

export function toForm(known: JobApplicationDTO): AnswersForm {
  const { startDate, timeToContact, timeOffRequests, specialRequests } = known;
  return {
    startDate: startDayToCome(startDate),
    timeToContact: bestTime(timeToContact?.value)?.value ?? null,
    // Some old profiles hold the word "null".
    timeOffRequests: Array.isArray(timeOffRequests) ? (timeOffRequests as string[]) : null,
    specialRequests: specialRequests ?? null,
  };
}

export function toAnswers(form: AnswersForm, isTimeOffChanged: boolean): StandingAnswers {
  const { startDate, timeOffRequests, specialRequests } = form;
  const time = bestTime(form.timeToContact);
  return {
    timeOffRequests,
    specialRequests: specialRequests && beginWithCapital(specialRequests),
    timeToContact: time ? { value: time.value, label: time.label } : null,
    startDate,
    selectedNoneValue: noTimeOff(timeOffRequests, isTimeOffChanged),
  };
}

const bestTime = (code: string | number | null | undefined) =>
  BestTimeToContactOptions.find(({ value }) => value === code);

/** The answer "None"; null where time off was left as it came. */
function noTimeOff(days: readonly string[] | null, isChanged: boolean): boolean | null {
  if (days?.length === 0) return true;
  return isChanged ? false : null;
}
