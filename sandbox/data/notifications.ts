import type { NotificationItem as Sent } from '../../src/app/core/api/notification-records.ts';
import { daysFromNow } from './dates.ts';

/** A candidate's notification as the platform keeps it: it can be pinned. */
export type NotificationItem = Omit<Sent, 'pinToTop'> & { pinToTop: boolean };

type Text = Pick<
  NotificationItem,
  'notificationId' | 'notificationTitle' | 'notificationDetail' | 'category' | 'subCategory'
>;

function notification(
  daysAgo: number,
  item: Text & Partial<Omit<NotificationItem, 'createdDate' | 'createdDateZoned'>>,
): NotificationItem {
  const createdDate = daysFromNow(-daysAgo).toISOString();
  return { pinToTop: false, favourite: false, createdDate, createdDateZoned: createdDate, ...item };
}

export const travelNotifications = (): NotificationItem[] => [
  notification(0, {
    notificationId: 70_001,
    notificationTitle: 'You have an offer!',
    notificationDetail:
      '<b>Northfield Medical Center</b> would like you to join their intensive care team. Please answer within two days.',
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
    notificationDetail: 'Please add your BLS certificate to your compliance file.',
    category: 'COMPLIANCE',
    subCategory: 'MISSING_COMPLIANCE',
    jobId: 9101,
    jobSubmittalId: 8101,
  }),
  notification(6, {
    notificationId: 70_004,
    notificationTitle: 'Pay details of a new job',
    notificationDetail: 'The pay package for Lakeside General Hospital is ready to view.',
    category: 'PAY_DETAILS',
    subCategory: 'PAY_DETAILS',
    jobId: 9001,
  }),
];

export const perDiemNotifications = (): NotificationItem[] => [
  notification(0, {
    notificationId: 70_101,
    notificationTitle: 'A facility asks for you',
    notificationDetail: 'Cedar Ridge Community Hospital would like you to take a night shift.',
    category: 'PRN',
    subCategory: 'CLIENT_PRN_SHIFT_REQUEST',
    orderId: 6001,
    clientId: 503,
    preferredClient: true,
    candOrderStatus: 'SCHEDULED',
  }),
];
