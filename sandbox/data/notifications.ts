/*
 * Makes sample notifications for travel and per-diem candidates, dated back from the current time
 * so that they keep their age whenever they are requested. The exported lists are functions: each
 * call builds new objects with new times. Every item passes through one builder, which fills in
 * the flags and writes a single moment in two forms, with and without the zone. The per-diem list
 * reaches it through a helper that sets the category, and the bulk list replaces the builder's
 * times with its own.
 */
import type { NotificationItem as Sent } from '../../src/app/core/api/notification-records.ts';
import { daysFromNow } from './dates.ts';

/** A candidate's notification as the platform keeps it: it can be pinned. */
export type NotificationItem = Omit<Sent, 'pinToTop'> & { pinToTop: boolean };

/**
 * What every notification has to state. The builder takes the remaining fields as optional, so an
 * item names a job, client or order only where it has one.
 */
type Text = Pick<
  NotificationItem,
  'notificationId' | 'notificationTitle' | 'notificationDetail' | 'category' | 'subCategory'
>;

/** The platform writes times of its own without their zone; they come back in the same digits. */
export const platformTime = (date: Date): string => date.toISOString().slice(0, 19);

/**
 * The dates are left out of the type of `item` because they come from `daysAgo`. The moment is at
 * least one hour old: with 0 days at eight in the morning, the cap makes it seven o'clock.
 */
function notification(
  daysAgo: number,
  item: Text & Partial<Omit<NotificationItem, 'createdDate' | 'createdDateZoned'>>,
): NotificationItem {
  // Before nine in the morning, today's would come from the future, and stay new however often it is read.
  const created = new Date(Math.min(daysFromNow(-daysAgo).getTime(), Date.now() - 3_600_000));
  // The item is spread last, so it can override the two flags, which otherwise start as false.
  // Both dates come from `created` and must stay the same moment: one ends in "T13:00:00", the
  // other in "T13:00:00.000Z".
  return {
    pinToTop: false,
    favourite: false,
    createdDate: platformTime(created),
    createdDateZoned: created.toISOString(),
    ...item,
  };
}

/** The Sunday of the week before, as "12/20". */
function weekOf(daysAgo: number): string {
  // Takes the same `daysAgo` as the reminder that quotes it, so the week named in the text is
  // counted from the day of the reminder and not from today.
  const date = daysFromNow(-daysAgo);
  // getDay is 0 on a Sunday, so subtracting it reaches the Sunday that began the week, and 7 more
  // the one before. For Wednesday, January 4, this is 4 - 3 - 7 = -6, which setDate carries back
  // into the previous month as December 25.
  date.setDate(date.getDate() - date.getDay() - 7);
  // getMonth counts from 0, hence the 1. Neither number is padded with a zero.
  return `${date.getMonth() + 1}/${date.getDate()}`;
}

/** One a week, more than a list shows at once. */
const timecardReminders = () =>
  Array.from({ length: 14 }, (_, week) =>
    notification(4 + week * 7, {
      notificationId: 70_020 + week,
      notificationTitle: 'It’s time for your timecard',
      notificationDetail: `Please send the week of <b>${weekOf(4 + week * 7)}</b>.`,
      category: 'ASSIGNMENT',
      subCategory: 'MISSING_TIMESHEET',
    }),
  );

/**
 * The array is not in order of age. The fourteen reminders, 4 to 95 days old, stand together
 * before items of 6 and 40 days, so a reader that wants the newest first has to sort. The
 * reminders use the ids 70020 to 70033, which a new item must avoid.
 */
export const travelNotifications = (): NotificationItem[] => [
  notification(0, {
    notificationId: 70_001,
    notificationTitle: 'You have an offer!',
    notificationDetail:
      'Please answer <b>within two days</b>. Northfield Medical Center would like you to join their intensive care team.',
    category: 'SUBMITTALS',
    subCategory: 'OFFERED',
    jobId: 9147,
    jobSubmittalId: 8002,
    jobTypeId: 'TRAVEL',
  }),
  notification(1, {
    notificationId: 70_002,
    notificationTitle: 'Your assignment ends soon',
    notificationDetail: 'Your assignment at Lakeside General Hospital ends in three weeks.',
    category: 'ASSIGNMENT',
    subCategory: 'ASSIGNMENT_ENDING',
    jobId: 9101,
    jobSubmittalId: 8101,
  }),
  notification(2, {
    notificationId: 70_003,
    notificationTitle: 'A document is missing',
    notificationDetail: 'Please add your <b>influenza vaccination</b>.',
    category: 'COMPLIANCE',
    subCategory: 'MISSING_COMPLIANCE',
    jobId: 9102,
    jobSubmittalId: 8102,
  }),
  notification(3, {
    notificationId: 70_006,
    notificationTitle: 'You are booked!',
    notificationDetail: 'See what your file still needs.',
    category: 'ASSIGNMENT',
    subCategory: 'BOOKED_ASSIGNMENT',
    jobId: 9102,
    jobSubmittalId: 8102,
  }),
  notification(3, {
    notificationId: 70_007,
    notificationTitle: 'How was your assignment?',
    notificationDetail: 'Tell us about Cedar Ridge.',
    category: 'ASSIGNMENT',
    subCategory: 'ASSIGNMENT_FEEDBACK',
    clientId: 503,
  }),
  ...timecardReminders(),
  notification(6, {
    notificationId: 70_004,
    notificationTitle: 'Pay details of a new job',
    notificationDetail: 'The pay package for Lakeside General Hospital is ready to view.',
    category: 'PAY_DETAILS',
    subCategory: 'PAY_DETAILS',
    jobId: 9122,
  }),
  notification(40, {
    notificationId: 70_005,
    notificationTitle: 'One more reference, please',
    notificationDetail: 'Facilities ask for two references.',
    category: 'PROFILE',
    subCategory: 'ADD_NEW_REFERENCE',
  }),
];

/**
 * Takes title and text as a pair and sets the category to PRN. `of` must bring a subCategory and
 * may add order details; it is spread last, so its fields win over those set here.
 */
const shiftNotification = (
  daysAgo: number,
  notificationId: number,
  [notificationTitle, notificationDetail]: readonly [string, string],
  of: Partial<NotificationItem> & Pick<Text, 'subCategory'>,
) =>
  notification(daysAgo, {
    ...{ notificationId, notificationTitle, notificationDetail, category: 'PRN', ...of },
  });

/**
 * The order ids lie below 6101, where the numbering of the generated open shifts starts, so these
 * notifications never refer to one of those.
 */
export const perDiemNotifications = (): NotificationItem[] => [
  shiftNotification(
    0,
    70_101,
    [
      'A facility asks for you',
      'Cedar Ridge Community Hospital would like you to take a night shift.',
    ],
    {
      subCategory: 'CLIENT_PRN_SHIFT_REQUEST',
      orderId: 6001,
      clientId: 503,
      preferredClient: true,
      candOrderStatus: 'SCHEDULED',
    },
  ),
  shiftNotification(1, 70_102, ['Your shift is confirmed', 'See you there!'], {
    subCategory: 'SHIFT_CONFIRMED',
    orderId: 6016,
    candOrderStatus: 'CONFIRMED',
  }),
  shiftNotification(5, 70_103, ['A shift is taken', 'Have a look at other shifts.'], {
    subCategory: 'SHIFT_SCHEDULED',
    orderId: 6003,
    candOrderStatus: 'SCHEDULED',
  }),
];

/** As a platform sends them that is late with its work: four a second. */
export const manyNotifications = (): NotificationItem[] =>
  Array.from({ length: 200 }, (_, index) => {
    // Items 0 to 3 share one second, 4 to 7 are a second older, and 196 to 199 are 49 seconds
    // older than the first. Time alone therefore cannot order the items within a group of four.
    // The two dates must follow the spread below, or the builder's times would replace these.
    const created = new Date(daysFromNow(-1).getTime() - Math.floor(index / 4) * 1000);
    return {
      ...notification(1, {
        notificationId: 71_000 + index,
        notificationTitle: `Document ${index + 1} expires soon`,
        notificationDetail: 'Please upload a new one.',
        category: 'COMPLIANCE',
        subCategory: 'MISSING_COMPLIANCE',
      }),
      createdDate: platformTime(created),
      createdDateZoned: created.toISOString(),
    };
  });
