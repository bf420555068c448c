import { startOfToday } from 'date-fns';
import { hasDatePassed } from '../calculations';

type Id = number | string | null;

/** What a notification speaks of. Pushes carry texts, the list numbers; either leaves out what it doesn't know. */
export interface Notice {
  readonly category?: string;
  readonly subCategory?: string | null;
  readonly notificationId?: Id;
  readonly jobId?: Id;
  readonly jobTypeId?: string | null;
  /** An application. Pushes write "null" for none. */
  readonly jobSubmittalId?: Id;
  readonly submittalStatusActionId?: SubmittalCurrentStatus['submittalStatusActionId'];
  readonly offeringId?: string;
  /** A per-diem shift. */
  readonly orderId?: Id;
  /** ISO date or "MM/DD/YYYY". */
  readonly shiftDate?: string | null;
  /** The candidate's standing on that order. */
  readonly candOrderStatus?: string | null;
  /** A facility. */
  readonly clientId?: Id;
  readonly professionId?: Id;
  readonly specialtyId?: Id;
  /** The candidate is cleared to work at the facility; "false" as a text, too. */
  readonly preferredClient?: boolean | string | null;
}

/** Where an application stands right now. */
export interface SubmittalCurrentStatus {
  readonly submissionStatusCode: string;
  readonly previousStatusCode?: string | null;
  readonly displayInMobile?: boolean;
  /** "CLOSED" when the job is gone. */
  readonly jobStatus?: string | null;
  readonly submittalStatusActionId?: 'NO_ACTION' | 'REMOVE_SUBMITTAL_FROM_SCREEN' | null;
}

/** Data of one push notification: texts; what it doesn't carry is absent. */
export interface PushNotificationData extends Notice {
  readonly title?: string;
  readonly body?: string;
  readonly subCategory?: string;
  readonly notificationId?: string;
  /** Set when it is tapped: who was signed in then. */
  readonly candidateId?: number | undefined;
}

export const isPastShift = (day: Date | null): boolean =>
  day !== null && hasDatePassed(day, startOfToday());
