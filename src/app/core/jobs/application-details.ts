import type { SelectOption } from '../select-option.ts';

/** The answers that go with an application, kept under "jobRequestDetails" until it is sent. */
export interface JobRequestDetails {
  /** "YYYY-MM-DD" */
  readonly startDate?: string | null;
  /** "MM/DD/YYYY", ascending. */
  readonly timeOffRequests?: readonly string[] | null;
  readonly specialRequests?: string | null;
  readonly timeToContact?: SelectOption | string | null;
  readonly desiredPay?: number | string;
  /** "HR" or "YR" */
  readonly desiredPayType?: string;
}

/** The same answers as the server takes them. */
export interface ApplicationAnswers {
  readonly startDate: string | null;
  /** JSON list of dates. */
  readonly timeOff: string | null;
  readonly specialRequest: string | null;
  readonly bestTimeToContact: string | null;
}

export function toApplicationAnswers(details: JobRequestDetails = {}): ApplicationAnswers {
  const { startDate, timeOffRequests, specialRequests, timeToContact } = details;
  const contact = typeof timeToContact === 'string' ? timeToContact : timeToContact?.value;
  return {
    startDate: startDate || null,
    timeOff: timeOffRequests ? JSON.stringify(timeOffRequests) : null,
    specialRequest: specialRequests || null,
    bestTimeToContact: contact ? String(contact) : null,
  };
}
