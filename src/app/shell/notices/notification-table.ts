/*
 * Decides where a notification leads, by its category and subcategory and by where it was tapped.
 * `rows` holds up to three ways for each kind, and wayOf picks one; the way then calls a method of
 * NotificationWays, which does the actual opening. For a visitor the way often goes through the
 * sign-in, with the details packed into its query. After the sign-in, noticeOf builds a
 * notification from that query again, so that it can be looked up in the same table.
 */
import type { Notice } from '@app/core/notices/notice';
import { GotoPage, type LoginRedirectParams } from '@app/core/notices/notice-ways';
import { applicationStep, isOffer } from './application-steps';
import type { NotificationWays } from './notification-ways';

/**
 * A way may return anything, such as a promise or the empty value of a condition that failed.
 */
type Way = (ways: NotificationWays, notice: Notice) => unknown;

/** Where one kind of notification leads. What is missing leads nowhere. */
interface Row {
  /** A push, tapped by a candidate. */
  readonly push?: Way;
  /** A push, tapped by somebody who isn't signed in. */
  readonly visitor?: Way;
  /** An entry of the list; `true` says that it was shown above the list. */
  readonly entry?: Way;
}

/** Through the sign-in, which goes on to this page afterwards. */
const signIn =
  (gotoPage: string, query: (notice: Notice) => object = () => ({})): Way =>
  (ways, notice) =>
    ways.signIn({ gotoPage, ...query(notice) });

/**
 * Null becomes undefined, so the query has one form for a missing subcategory.
 */
const subcategory = ({ subCategory }: Notice) => ({ subcategory: subCategory ?? undefined });
const kind = (notice: Notice) => ({ category: notice.category, ...subcategory(notice) });

const list: Way = (ways, notice) => ways.go('/user/notifications', subcategory(notice));
/**
 * For kinds whose push leads to the list. It has no `entry`, so tapping such a kind in the list
 * leads nowhere unless its row adds one.
 */
const listed = { push: list, visitor: signIn('notifications', subcategory) };

const timecards: Way = (ways) => ways.go('/user/timesheet');
/** The way back from the timecards leads to the list. */
const missingTimecard: Row = {
  push: (ways, notice) => ways.go('/user/notifications', kind(notice)),
  visitor: signIn(GotoPage.Timecards, kind),
  entry: timecards,
};

const application: Way = (ways, notice) => ways.showApplication(notice);
/**
 * Nobody is signed in, so the current status can't be asked for; the step comes from the
 * notification alone. With no status code or job status, it can be "suggestions", "submitted" or
 * "application". An "INTERVIEW" whose action is REMOVE_SUBMITTAL_FROM_SCREEN goes to the jobs,
 * "OFFERED" to the application as "Offered", and other kinds there as "inProgress". The whole
 * notification travels along as JSON, which noticeOf reads after the sign-in.
 */
const signInToApplication: Way = (ways, notice) => {
  const { subCategory, jobTypeId, submittalStatusActionId } = notice;
  const code = subCategory ?? '';
  const step = applicationStep(code, { submittalStatusActionId });
  const isEnded = step === 'suggestions' || step === 'submitted';
  return ways.signIn({
    gotoPage: isEnded ? GotoPage.Jobs : GotoPage.Application,
    subcategory: isEnded ? code : isOffer(code) ? 'Offered' : 'inProgress',
    jobTypeId,
    notificationData: JSON.stringify(notice),
  });
};

/**
 * Here notificationData is the bare client id, not JSON as in signInToApplication.
 */
const feedback: Way = (ways, { clientId }) =>
  ways.go('/user/feedback', { feedbackFor: 'FACILITY', notificationData: clientId });

const file: Way = (ways, notice) => ways.showComplianceFile(notice);
const missingDocument: Row = { ...listed, entry: file };

/** Some kinds tell the candidate's standing themselves. */
const standing = ({ subCategory, candOrderStatus }: Notice, ...kinds: readonly string[]) =>
  (kinds.includes(subCategory ?? '') ? subCategory : candOrderStatus) ?? '';
/**
 * A push also takes SHIFT_STARTING from the subcategory. The list doesn't: there the same
 * notification goes by its candOrderStatus.
 */
const pushedStanding = (notice: Notice) =>
  standing(notice, 'SHIFT_STARTING', 'CLIENT_PRN_SHIFT_REQUEST');

/**
 * By category, or category and subcategory. One table for pushes, for those that waited for a sign-in, and for
 * the list: so a notification leads to the same place from everywhere.
 */
const rows = new Map<string, Row>([
  [
    'NEW_JOB_ORDER',
    {
      push: (ways, notice) => ways.showMatchingJobs('/user/matchingjobs', notice),
      visitor: (ways, notice) => ways.showMatchingJobs('/matchingjobs', notice),
    },
  ],
  [
    'NO_NEW_JOB',
    {
      push: (ways) => ways.go('/user/job/job-preferences'),
      visitor: (ways) => ways.go('/job/job-preferences'),
    },
  ],
  ['SUBMITTALS', { push: application, visitor: signInToApplication, entry: application }],
  [
    'AUTO_SUBMIT_JOB_APPLICATIONS',
    { push: (ways) => ways.showNewApplications(), visitor: signIn(GotoPage.Applications) },
  ],
  [
    'PAY_DETAILS',
    {
      push: (ways, notice) => ways.showJobInSearch('/user/job', notice),
      visitor: (ways, notice) => ways.showJobInSearch('/job', notice),
      entry: (ways, notice) => ways.showJob(notice),
    },
  ],

  ['ASSIGNMENT MISSING_TIMESHEET', missingTimecard],
  ['ASSIGNMENT TIMESHEET_POLICY', missingTimecard],
  [
    'ASSIGNMENT VASK_REJECTED_TIMESHEET',
    {
      push: (ways, notice) => ways.showDeclinedTimecards(notice),
      visitor: signIn('timesheet', subcategory),
      entry: timecards,
    },
  ],
  ['ASSIGNMENT REPORTING_INSTRUCTIONS', listed],
  [
    'ASSIGNMENT BOOKED_ASSIGNMENT',
    { ...listed, entry: (ways, notice) => ways.showAssignmentFile(notice) },
  ],
  [
    'ASSIGNMENT UPDATE_EXTENSION_STATUS',
    { ...listed, entry: (ways) => ways.go('/user/assignments') },
  ],
  ['ASSIGNMENT ASSIGNMENT_STARTING', { entry: (ways, notice) => ways.showAssignment(notice) }],
  ['ASSIGNMENT ASSIGNMENT_ENDING', { entry: (ways) => ways.go('/user/job') }],
  [
    'ASSIGNMENT PREVIOUS_ASSIGNMENT_NEW_JOB',
    { push: (ways, notice) => notice.jobId && ways.showJobInSearch('/user/job', notice) },
  ],
  ['ASSIGNMENT ASSIGNMENT_FEEDBACK', { push: feedback, entry: feedback }],

  [
    'PROFILE PROFILE_COMPLETION',
    {
      ...listed,
      // Stands after the spread, so it replaces the push of `listed`. Without the profile screens
      // in the app, the list is opened after all.
      push: (ways, notice) =>
        ways.hasProfile() ? ways.go('/user/candidate-profile') : list(ways, notice),
    },
  ],
  [
    'PROFILE ADD_NEW_REFERENCE',
    {
      ...listed,
      push: (ways, notice) => (ways.hasProfile() ? ways.addReference() : list(ways, notice)),
      // Differs from the push where there is no profile in the app: the person is in the list
      // already, so the web profile opens.
      entry: (ways) => (ways.hasProfile() ? ways.addReference() : ways.openWebProfile()),
    },
  ],

  ['COMPLIANCE DECLINED_COMPLIANCE', missingDocument],
  ['COMPLIANCE MISSING_COMPLIANCE', missingDocument],
  [
    'COMPLIANCE MOBILE_PRN_CLIENT_COMPLIANCE_ADDED',
    {
      push: (ways, notice) => ways.showFacilityFile(notice),
      visitor: signIn(GotoPage.FacilityFile, ({ clientId, specialtyId }) => ({
        clientId,
        specialtyId,
      })),
      entry: file,
    },
  ],
  [
    'COMPLIANCE PRN_FACILITY_UNLOCKED',
    {
      push: (ways, notice) => ways.showUnlockedFacility(notice, 'job'),
      visitor: signIn('per-diem', subcategory),
      // The loose comparison covers null and undefined alike. With an application id, the entry is
      // about an assignment's file.
      entry: (ways, notice) =>
        notice.jobSubmittalId == null
          ? ways.showUnlockedFacility(notice, 'facility')
          : ways.showAssignmentFile(notice),
    },
  ],

  ['PRN MISSING_TIMESHEET', missingTimecard],
  [
    'PRN',
    {
      // The standing goes first, as it decides what is shown for the shift. The visitor's way
      // below puts the same value into the query as `status`.
      push: (ways, notice) => ways.showShift(pushedStanding(notice), notice),
      visitor: signIn(GotoPage.Shift, (notice) => ({
        status: pushedStanding(notice),
        orderId: notice.orderId,
        shiftDate: notice.shiftDate,
      })),
      entry: (ways, notice) => ways.showShift(standing(notice, 'CLIENT_PRN_SHIFT_REQUEST'), notice),
    },
  ],
  [
    'MOBILE_PRN_SHIFT_MATCHING_PUSH_NOTIFICATION',
    {
      push: (ways) => ways.searchPerDiemJobs(),
      visitor: (ways) => ways.go('/per-diem/shift'),
    },
  ],

  [
    'MY_ALERT_NEW_MATCH',
    {
      // Both ways take the alert's id through alertOf, so a push and a sign-in lead to the same
      // matches.
      push: (ways, notice) => ways.showAlertMatches(alertOf(notice)),
      visitor: signIn(GotoPage.Alerts, alertOf),
    },
  ],
  [
    'HARDCODED_AVAILABLE_PUSH_NOTIFICATION',
    { push: (ways) => ways.askAvailability(), visitor: signIn(GotoPage.Availability) },
  ],
  ['MOBILE', { push: (ways) => ways.go('/user/dashboard'), visitor: (ways) => ways.go('/login') }],
]);

/** Its id stands behind a prefix: "ALERT-71", at times with more behind it. */
function alertOf({ notificationId }: Notice) {
  // "ALERT-71" and "ALERT-71-5" both give "71"; an id without a hyphen, or none at all, gives
  // undefined. This must stay a function declaration: `rows` already uses it while the module
  // loads, where a constant defined down here would not exist yet.
  return { preferenceId: String(notificationId ?? '').split('-')[1] };
}

/** None for a kind that the app doesn't know. */
export function wayOf(notice: Notice, from: keyof Row): Way | undefined {
  const { category = '', subCategory } = notice;
  // The exact pair wins over the category alone. "PRN MISSING_TIMESHEET" finds its own row, while
  // "PRN SHIFT_STARTING" has none and falls back to "PRN". "ASSIGNMENT" has no row of its own, so
  // an unknown subcategory there gives undefined. A row that lacks the wanted way doesn't fall
  // back either.
  const row = rows.get(`${category} ${subCategory ?? ''}`) ?? rows.get(category);
  return row?.[from];
}

/** What a sign-in goes on with; none where the page that it opens is all. */
export function noticeOf(query: LoginRedirectParams): Notice | undefined {
  // Mirrors the queries that the `visitor` ways build: a field renamed there has to be renamed
  // here, or it is lost in the sign-in.
  const { gotoPage, status, orderId, shiftDate, clientId, specialtyId } = query;
  switch (gotoPage) {
    case GotoPage.Jobs:
    case GotoPage.Application: {
      const notice = parse(query.notificationData);
      // Other categories, and anything that isn't a notification, give undefined.
      return notice?.category === 'SUBMITTALS' ? notice : undefined;
    }
    case GotoPage.Shift:
      // The status was worked out before the sign-in and may have come from the subcategory. It
      // returns as candOrderStatus with no subcategory, so pushedStanding yields the same value:
      // "SHIFT_STARTING" stays "SHIFT_STARTING".
      return { category: 'PRN', candOrderStatus: status, orderId, shiftDate };
    case GotoPage.FacilityFile: {
      const subCategory = 'MOBILE_PRN_CLIENT_COMPLIANCE_ADDED';
      // The subcategory is needed for the lookup, as "COMPLIANCE" alone has no row.
      return { category: 'COMPLIANCE', subCategory, clientId, specialtyId };
    }
  }
  // Pages such as the timecards or the alerts need no notification: the sign-in opens them by
  // itself.
  return undefined;
}

/** An address can hold anything. */
function parse(text = 'null'): Notice | null {
  // A missing text is parsed as "null" and gives null, just like one that isn't JSON. The cast
  // checks nothing, so the caller still has to look at the category.
  try {
    return JSON.parse(text) as Notice | null;
  } catch {
    return null;
  }
}
