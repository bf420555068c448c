import { InjectionToken } from '@angular/core';
import type { Notice } from './notice';

/** What a sign-in goes on to, by the names that notifications use; any other name is a page's own address. */
export const GotoPage = {
  Alerts: 'my-alerts',
  Application: 'submittals',
  Applications: 'auto_submit',
  Availability: 'availability_hardcoded',
  FacilityFile: 'compliance-prn',
  Jobs: 'job',
  Shift: 'prn-notifications',
  Timecards: 'timesheet-notifications',
} as const;

/** Query of the sign-in page: where somebody was going when a sign-in came in between. All texts. */
export interface LoginRedirectParams {
  /** "job" and "shift": an application waits there. */
  readonly goto?: string;
  /** One of `GotoPage`, or the address of a page of the signed-in area. */
  readonly gotoPage?: string;
  readonly subcategory?: string;
  readonly category?: string;
  readonly preferenceId?: string;
  /** Of the file that "compliance-prn" names. */
  readonly clientId?: string;
  readonly specialtyId?: string;
  /** Of the shift that "prn-notifications" names, and what was said of it. */
  readonly orderId?: string;
  readonly shiftDate?: string;
  readonly status?: string;
  /** A whole notification about an application, as JSON. */
  readonly notificationData?: string;
}

/** Where notifications lead: one way to each screen, for pushes and for the list alike. */
export interface NoticeWays {
  /** For a tapped push. One of an unknown kind changes nothing. */
  followPush(notice: Notice): Promise<void>;
  /** For a push that was tapped before the sign-in; the address of the sign-in page has kept it. */
  goOnAfterSignIn(query: LoginRedirectParams): Promise<void>;
  /** False for one that is only there to be read. */
  leadsAnywhere(notice: Notice): boolean;
  /** For a tapped entry of the list. True: the candidate has seen above the list what it speaks of. */
  openEntry(notice: Notice): Promise<boolean>;
}

/** Only the shell knows all screens. It brings the ways, which are loaded when first used. */
export const NOTICE_WAYS = new InjectionToken<() => Promise<NoticeWays>>('ways of notifications');
