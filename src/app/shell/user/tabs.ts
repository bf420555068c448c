/** One button of the bottom bar; the raised one stands in the middle. */
export interface Tab {
  readonly name: string;
  readonly icon: string;
  readonly label: string;
  readonly raised?: boolean;
  /** Pages that belong to it, besides those of its name. */
  readonly pages?: readonly string[];
}

/** What the agency offers and the candidate does. */
interface TabConditions {
  readonly isPRNEnabled: boolean;
  readonly isTimesheetEnabled: boolean;
}

const home: Tab = { name: 'dashboard', icon: '/assets/icon/home-icon.svg', label: 'Home' };
const applications: Tab = {
  name: 'submittals',
  icon: '/assets/icon/file-text.svg',
  label: 'Applications',
};
const perDiem: Tab = {
  name: 'per-diem',
  icon: '/assets/icon/calendar-menu-icon.svg',
  label: 'Per Diem',
  pages: ['prn-profile', 'set-availability'],
};
const assignments: Tab = {
  name: 'assignments',
  icon: '/assets/icon/assignment.svg',
  label: 'Assignments',
};
const timecards: Tab = { name: 'timesheet', icon: '/assets/icon/clock.svg', label: 'Timecards' };

export function classicTabs({ isPRNEnabled, isTimesheetEnabled }: TabConditions): readonly Tab[] {
  return [
    home,
    applications,
    { name: 'job', icon: '/assets/icon/menu-search-icon.svg', label: 'Job Search' },
    ...(isPRNEnabled ? [perDiem] : []),
    assignments,
    ...(isTimesheetEnabled ? [timecards] : []),
  ];
}

export function raisedTabs({ isPRNEnabled, isTimesheetEnabled }: TabConditions): readonly Tab[] {
  return [
    home,
    applications,
    { name: 'job', icon: '/assets/icon/menu-search-icon-shadow.png', label: 'Jobs', raised: true },
    isPRNEnabled ? perDiem : assignments,
    ...(isTimesheetEnabled ? [timecards] : []),
  ];
}

/** What stands before the raised button, the button, and what follows it; or all in one. */
export function partsOf(tabs: readonly Tab[]): readonly (readonly Tab[])[] {
  const middle = tabs.findIndex((tab) => tab.raised);
  if (middle < 0) return [tabs];
  return [tabs.slice(0, middle), tabs.slice(middle, middle + 1), tabs.slice(middle + 1)];
}
