/*
 * Serves a candidate's notifications, the settings of each device and its badge count. Items live
 * in the candidate's own array, which pinning and deleting change directly. Whether one is unread
 * is not stored with it but follows from comparing its date with notificationsReadAt, so marking
 * as read moves that one time for all. The first request brings a page of each category with its
 * count, and search continues a category from a given date.
 */
import { type NotificationItem, platformTime } from './data/notifications.ts';
import { type Call, found, require, type Routes } from './service.ts';

const own = '/orviamobile-api/v3/candidates/:candidate/notifications';
const pageLength = 10;

/** Name of each category's list and count in the reply. */
const groups = [
  ['ASSIGNMENT', 'assignments', 'assignmentCount'],
  ['COMPLIANCE', 'compliance', 'complianceCount'],
  ['SUBMITTALS', 'submittals', 'submittalCount'],
  ['PAY_DETAILS', 'payDetails', 'payDetailsCount'],
  ['PROFILE', 'candidateProfile', 'candidateProfileCount'],
  ['PRN', 'prn', 'prnCount'],
] as const;

/**
 * Pinned items come first: true and false count as 1 and 0, and only a difference of 0 lets the
 * date decide. Dates are compared as text, which needs them all written year first in one form.
 */
const newestFirst = (a: NotificationItem, b: NotificationItem) =>
  Number(b.pinToTop) - Number(a.pinToTop) || b.createdDate.localeCompare(a.createdDate);

const unread = ({ candidate }: Call) =>
  candidate.notifications.filter((each) => each.createdDate > candidate.notificationsReadAt);

const one = ({ candidate, params }: Call) =>
  found(
    candidate.notifications.find((each) => String(each.notificationId) === params.id),
    'notification',
  );

function list(call: Call): Record<string, unknown> {
  const reply: Record<string, unknown> = {
    notificationLastReadDate: call.candidate.notificationsReadAt,
    extensionRequest: [],
    extensionRequestCount: 0,
  };
  for (const [category, name, count] of groups) {
    const items = call.candidate.notifications.filter((each) => each.category === category);
    // Counts the whole category, before the cut to one page: 14 items give a count of 14 and a
    // list of 10.
    reply[count] = items.length;
    // Sorting in place is harmless to the candidate's array, since filter has made a new one.
    reply[name] = items.sort(newestFirst).slice(0, pageLength);
  }
  return reply;
}

/** Which news this phone gets, before the candidate has chosen anything. */
const defaultPreferences = {
  assignmentUpdates: true,
  assignmentEmailUpdates: true,
  submittalUpdates: true,
  submittalEmailUpdates: true,
  complianceUpdates: true,
  complianceEmailUpdates: true,
  profileUpdates: true,
  profileEmailUpdates: false,
  jobMatchingUpdates: true,
  daily: true,
  shiftMatchingUpdates: false,
  prndaily: null,
  perDiemUpdates: true,
  perDiemEmailUpdates: false,
  notificationPrefMessage: 'Choose how you would like to hear from us.',
};
/**
 * The twelve on-off settings; daily, prndaily and the message end differently and so are not
 * demanded when settings are saved.
 */
const switches = Object.keys(defaultPreferences).filter((name) => name.endsWith('Updates'));

/** The candidate's notifications, which of them reach a phone, and the number on its icon. */
export const notificationRoutes: Routes = {
  'POST /orviamobile-api/v4/candidates/:candidate/notifications': (call) =>
    call.query.countOnly === 'true' ? unread(call).length : list(call),

  'POST /orviamobile-api/v4/candidates/:candidate/notifications/search': ({
    candidate,
    body,
  }: Call<{ category: string; lastNotificationDate: string | null }>) => {
    // Turns "07-04-2025 09:30:00" into "2025-07-04T09:30:00", the form that stored dates can be
    // compared with. Null or any other form leaves year undefined, and the search starts from now.
    const [, month, day, year, time] =
      /^(\d\d)-(\d\d)-(\d{4}) (.{8})$/.exec(body.lastNotificationDate ?? '') ?? [];
    const before = year ? `${year}-${month}-${day}T${time}` : platformTime(new Date());
    // Strictly earlier, so the item whose date was sent does not come again. Pins don't count
    // here, as they would upset paging by date.
    return candidate.notifications
      .filter((each) => each.category === body.category && each.createdDate < before)
      .sort((a, b) => b.createdDate.localeCompare(a.createdDate))
      .slice(0, pageLength);
  },

  // Before the paths with an id: "read" is none.
  [`PUT ${own}/read`]: ({ candidate }) => {
    candidate.notificationsReadAt = platformTime(new Date());
  },
  [`GET ${own}/:id`]: one,
  [`DELETE ${own}/:id`]: (call) => {
    const { notifications } = call.candidate;
    // The call has to end in one when the id is unknown: with an index of -1 splice would remove
    // the last notification.
    notifications.splice(notifications.indexOf(one(call)), 1);
  },
  [`PATCH ${own}/:id/pin`]: (call: Call<{ value: boolean }>) => {
    const item = one(call);
    item.pinToTop = call.body.value;
    return item;
  },

  // Saved settings lie over the defaults, so a device that has saved none gets the defaults alone.
  [`GET ${own}/devices/:device/preferences`]: ({ candidate, params }) => ({
    ...defaultPreferences,
    ...candidate.notificationPreferences.get(params.device ?? ''),
  }),
  [`POST ${own}/devices/:device/preferences`]: ({
    candidate,
    params,
    body,
  }: Call<Record<string, unknown>>) => {
    // The body replaces what this device saved before. A field outside the switches that it leaves
    // out shows its default again on the next read.
    require(body, ...switches);
    candidate.notificationPreferences.set(params.device ?? '', body);
    return body;
  },
  [`GET ${own}/devices/:device/badgecount`]: ({ world, params }) => ({
    badgeCount: world.device(params.device ?? '').badgeCount,
  }),

  // What a phone reports about taps and permissions is only taken down, in the log of requests.
  'POST /orviamobile-api/v5/insecure/organizations/:organization/candidate/notifications': ({
    body,
  }: Call<{ deviceId: string; noticationCategory: string }>) =>
    require(body, 'deviceId', 'noticationCategory'),
  'POST /orviamobile-api/v5/insecure/organizations/:organization/candidate/device/permission/notifications':
    ({ body }: Call<{ deviceId: string; permissionEnabled: boolean }>) =>
      require(body, 'deviceId', 'permissionEnabled'),
};
