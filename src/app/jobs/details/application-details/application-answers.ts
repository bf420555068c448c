import type { JobRequestDetails } from '@app/core/jobs/application-details';
import { startDayToCome } from '@app/core/jobs/start-day';
import type { DesiredPay } from './desired-pay-field.component';

/** The answers as the form holds them. */
export interface ApplicationForm {
  readonly startDate: string | null;
  /** The code of one of `BestTimeToContactOptions`. */
  readonly timeToContact: string | number | null;
  readonly desiredPay: DesiredPay;
  readonly timeOffRequests: readonly string[] | null;
  readonly specialRequests: string;
}

/** Under which typed answers are kept until the application is in. */
export const draftFor = (jobId: number) => `application for job ${jobId}`;

export const noAnswers: ApplicationForm = {
  startDate: null,
  timeToContact: null,
  desiredPay: { amount: '', unit: 'HR' },
  timeOffRequests: null,
  specialRequests: '',
};

/** From the profile's standing answers, or from those that an application failed with. */
export function toForm(answers: JobRequestDetails, unit: DesiredPay['unit']): ApplicationForm {
  const { startDate, timeToContact, timeOffRequests, specialRequests } = answers;
  const { desiredPay, desiredPayType } = answers;
  return {
    startDate: startDayToCome(startDate),
    timeToContact: codeOf(timeToContact),
    desiredPay: {
      amount: String(desiredPay ?? ''),
      unit: desiredPayType === 'HR' || desiredPayType === 'YR' ? desiredPayType : unit,
    },
    // Some old profiles hold the word.
    timeOffRequests: Array.isArray(timeOffRequests) ? (timeOffRequests as string[]) : null,
    specialRequests: specialRequests ?? '',
  };
}

/** What is kept until the application is sent. The time to contact goes back as it came, unless it was changed. */
export function toDetails(form: ApplicationForm, known: JobRequestDetails = {}): JobRequestDetails {
  const { startDate, timeToContact, desiredPay, timeOffRequests, specialRequests } = form;
  const isSame = timeToContact === codeOf(known.timeToContact);
  return {
    startDate: startDate || null,
    timeOffRequests,
    specialRequests: specialRequests || null,
    timeToContact: isSame ? known.timeToContact : String(timeToContact ?? '') || null,
    ...(desiredPay.amount && {
      desiredPay: desiredPay.amount,
      desiredPayType: desiredPay.unit,
    }),
  };
}

function codeOf(timeToContact: JobRequestDetails['timeToContact']): string | number | null {
  const code = typeof timeToContact === 'string' ? timeToContact : timeToContact?.value;
  return code ?? null;
}
