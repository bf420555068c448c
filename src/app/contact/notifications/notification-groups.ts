import type { NotificationItem, NotificationList } from '@app/core/api/notification-records';
import { hasDatePassed } from '@app/core/calculations';

export type Category = NotificationItem['category'];

/** One notification in the list. */
export interface ListedNotification extends NotificationItem {
  /** It came after the candidate's last visit. */
  readonly unread: boolean;
}

export interface NotificationGroup {
  readonly label: string;
  readonly icon: string;
  readonly category: Category;
  readonly count: number;
  readonly items: readonly ListedNotification[];
}

const icon = (name: string) => `/assets/icon/icon-${name}.svg`;

/** In the order of the screen: names, and where the reply holds a group's entries and their number. */
const groups = [
  ['Assignments', icon('assignments'), 'ASSIGNMENT', 'assignments', 'assignmentCount'],
  ['Compliance', icon('compliance'), 'COMPLIANCE', 'compliance', 'complianceCount'],
  ['Applications', icon('submittals'), 'SUBMITTALS', 'submittals', 'submittalCount'],
  ['Pay Details', icon('pay-details'), 'PAY_DETAILS', 'payDetails', 'payDetailsCount'],
  ['Profile', icon('profile'), 'PROFILE', 'candidateProfile', 'candidateProfileCount'],
  ['Per Diem', icon('per-diem'), 'PRN', 'prn', 'prnCount'],
] as const;

export function groupsOf(list: NotificationList): readonly NotificationGroup[] {
  const lastRead = list.notificationLastReadDate ?? '';
  return groups.map(([label, icon, category, items, count]) => ({
    ...{ label, icon, category },
    count: list[count] ?? 0,
    items: (list[items] ?? []).map((each) => ({
      ...each,
      unread: hasDatePassed(lastRead, each.createdDate),
    })),
  }));
}

/** A notification that is wanted at once, by the address or by a push. */
export interface Target {
  readonly subcategory?: string;
  readonly category?: string;
  readonly notificationId?: string;
  readonly jobId?: string;
}

/** The group that a target opens. */
export function groupFor({ subcategory }: Target): Category | undefined {
  switch (subcategory) {
    case 'PAY_DETAILS':
      return 'PAY_DETAILS';
    case 'REPORTING_INSTRUCTIONS':
    case 'BOOKED_ASSIGNMENT':
      return 'ASSIGNMENT';
    case 'PROFILE_COMPLETION':
      return 'PROFILE';
  }
  return undefined;
}
