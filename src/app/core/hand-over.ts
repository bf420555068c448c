// What one screen leaves for another through GlobalService. The areas know these records in full;
// here stands only what both sides agree on.

import type { SubmittalCurrentStatus } from './notices/notice';

/** The job that a visitor left to sign up or sign in; afterwards its sheet goes on with the action. */
export interface JobHandOver {
  readonly jobId: number;
  readonly action?: 'APPLY' | 'PAY_DETAIL';
}

export interface ShiftHandOver {
  readonly clientId?: number;
  readonly professionId?: number;
  readonly specialtyId?: number;
  readonly action?: 'INTERESTED';
}

export interface ShiftRequestHandOver {
  readonly orderId?: number;
  /** The details call names the facility. */
  readonly deleteClientName?: boolean;
  readonly clientId?: number;
  readonly clientName?: string;
  readonly professionId?: number;
  readonly profession?: string;
  readonly specialtyId?: number;
  readonly specialty?: string;
  readonly state?: string;
  readonly city?: string;
  readonly shiftDate?: string;
  /** The open shifts show this facility only. */
  readonly fromDashboard?: boolean;
}

/** How to open the applications list, or to come back to it. */
export interface SubmittalNavigation {
  readonly routeFrom?: 'offered' | 'approved';
  readonly jobTypeId?: string;
  /** Of the job type. */
  readonly label?: string;
  /** The candidate was sent away from there and returns to the tab and filter that were left. */
  readonly profileProgressBar?: 'SubmittalProgressBarToProfile';
}

/** A tapped notification about an application, with what the platform says of the application now. */
export interface SubmittalPushNotificationData {
  readonly jobSubmittalId?: string | undefined;
  readonly jobId?: string | undefined;
  readonly jobTypeId?: string | undefined;
  readonly status?: SubmittalCurrentStatus | undefined;
}

/** Tab and filter of the applications list, kept while the candidate is away. */
export interface SubmittalListChoice {
  readonly jobTypeSelected: string;
  /** Of the job type: local and locums jobs share a code. */
  readonly label?: string | undefined;
  /** None for all applications. */
  readonly filterSelected: string | null;
}

export interface TutorialSlide {
  readonly preSignedURL: string;
}

/** A tapped push notification, handed to the screen that is open already. */
export interface NotificationHandOver {
  readonly isRefreshed?: boolean;
  readonly category?: string;
  readonly subcategory?: string;
  readonly jobId?: string;
  readonly notificationId?: string;
}

export interface MatchingJobHandOver {
  readonly isNewJobMatch?: boolean;
  readonly isMyAlert?: boolean;
  readonly notificationId?: string;
  readonly preferenceId?: string;
}

/** Why jobs are suggested: the open page takes the heading, and the jobs that were left for it. */
export interface SuggestionPageAction {
  readonly action: string;
  readonly jobId?: number;
}

/** Every job or shift that a paged list holds by now, for the map that is open above it. */
export interface MapJobsUpdate {
  readonly jobList: readonly { readonly latitude?: number; readonly longitude?: number }[];
  readonly jobCount: number;
}

/** A facility as the facility search answers it. */
export interface ClientListOption {
  readonly label: string;
  readonly value: number | string;
}
