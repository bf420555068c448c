// State and events that screens hand to each other live here. Everything else that the whole app calls lives
// with its subject, in a room of `core/`.

import { Service } from '@angular/core';
import { BehaviorSubject, Subject } from 'rxjs';
import type {
  ClientListOption,
  JobHandOver,
  MapJobsUpdate,
  MatchingJobHandOver,
  NotificationHandOver,
  ShiftHandOver,
  ShiftRequestHandOver,
  SubmittalListChoice,
  SubmittalNavigation,
  SubmittalPushNotificationData,
  SuggestionPageAction,
  TutorialSlide,
} from './hand-over';
import { bindFields } from './session/session-bound';
import type { AppInfo } from './session/session-records';

/**
 * State and events that screens of different areas hand to each other. Its fields are written plainly;
 * templates follow them, and they go back to their first values when the person signs out.
 */
@Service()
export class GlobalService {
  /** The bell shows a dot while this is true and the notifications are unread. */
  showNotificationBadge = false;
  notificationsRead = true;
  /** The per-diem floating button dims the page. */
  isBackdrop = false;
  isActiveAvailableButton = false;
  /** The platform is down: its notice covers the screen and error toasts stay silent. */
  appMaintenanceInprogress = false;
  /** The server refused the session, so the next sign-in may replay a held push notification. */
  isSessionTimeout = false;
  /** None in a browser. */
  appInfo: AppInfo | undefined;
  isNotificationPageOpen = false;
  /** Another screen has just led to the one that opens, which takes this away. */
  isFromNotification = false;
  /** Nobody needs it: the Per Diem tab always leads to the schedule. */
  isFromDashboard = false;
  /** Auto submit was just switched on. */
  isFromQuickApply = false;
  /** The profile shell shows a back arrow in its header, so the lists in it need no "Back" of their own. */
  showBackButton = false;
  goToSelectedPref = false;
  /** False while jobs are suggested. Nobody needs it: the Jobs tab always leads to the search. */
  navigateToRootPath = true;
  /** Nobody needs it: the address tells which tab is chosen. */
  previousSelectedTab: string | undefined;
  agencyJobConfig = { hotJobMessage: '', nonHotJobMessage: '' };
  /** Of the job whose details are open. */
  consolidateJobCount: number | undefined;
  suggestedJobsCustomizeDefaults: { messageSegment: string; jobId?: number } | undefined;
  /** Kept over a sign-in, so that an apply can go on after it. */
  jobDetailRecord: JobHandOver | undefined;
  shiftDetailRecord: ShiftHandOver | undefined;
  shiftDetailsData: ShiftHandOver | undefined;
  requestShiftData: ShiftRequestHandOver | undefined;
  /** Nobody needs it: pushes open their shift themselves. */
  notificationData: ShiftRequestHandOver | undefined;
  openShiftFilterData: ShiftRequestHandOver | undefined;
  submittalNavigationObj: SubmittalNavigation | undefined;
  submitalAsscitedJobtype: SubmittalListChoice | undefined;
  tutorialSlides: readonly TutorialSlide[] | undefined;
  prevActiveSegment: string | undefined;
  /** How much of the profile is filled in, 0 to 100, as last heard. */
  profilePercent: number | undefined;

  /** A candidate has signed in and stands on the first page. */
  readonly signedInSubject = new Subject<void>();
  /** Menus and tabs are to be built again. */
  readonly updateMenuSubject = new Subject<void>();
  // Nobody needs the next four: the address says what a push wants, also of a page that is shown.
  readonly notificationSubject = new Subject<NotificationHandOver>();
  readonly matchingJobSubject = new Subject<MatchingJobHandOver>();
  readonly myAlertPNSubject = new Subject<{
    fromNotification: boolean;
    showAvailability: boolean;
  }>();
  readonly timesheetNotification = new Subject<{ subcategory?: string; category?: string }>();
  /** Replaced at every sign-in: listeners of an earlier session hear nothing of the next. */
  jobSuggestionPageActionSubject = new Subject<SuggestionPageAction>();
  /** Without a list: there is nothing more to load. */
  readonly mapJobSubject = new Subject<MapJobsUpdate | undefined>();
  readonly onClientListChange = new Subject<readonly ClientListOption[]>();
  /** False while an alert is open: the side menu can't be swiped in then. */
  readonly SideMenuSubject = new Subject<boolean>();
  readonly openAddAvailabilitySubject = new Subject<Event>();
  readonly openAddUnavailabilitySubject = new Subject<void>();
  readonly enablePRNSubject = new Subject<void>();
  /** Nobody listens: the list of applications fetches anew whenever it is entered. */
  readonly autosubmitSubject = new Subject<boolean>();
  /** Nobody listens: the steps are fetched anew whenever they are shown. */
  readonly updateStepsStatusSubject = new Subject<void>();

  /** Waits here until the list of applications is open, which takes it away. */
  readonly submittalPushNotificationData = new BehaviorSubject<
    SubmittalPushNotificationData | undefined
  >(undefined);
  readonly isDashboardView = new BehaviorSubject(false);
  readonly forComplianceShow = new BehaviorSubject(false);
  /** Nobody needs it: the schedule finds out by itself how far the candidate is. */
  readonly forApprovalStatus = new BehaviorSubject(false);
  readonly backEvent = new BehaviorSubject(false);
  /** "approved", "openShifts", "scheduler" or "": what the older pick-up page begins with. */
  readonly dashboardFifthStepNavigation = new BehaviorSubject('');
  /** "pickUpShift" or "". Nobody needs it: every way leads to the schedule itself. */
  readonly dashboardSixthStepNavigation = new BehaviorSubject('');

  constructor() {
    bindFields(this, { device: ['appInfo', 'appMaintenanceInprogress', 'isSessionTimeout'] });
  }
}
