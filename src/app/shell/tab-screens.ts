// Read before the app itself is there: nothing of Angular may be imported here.

type Fetch = () => Promise<unknown>;

/** Holds the others. */
const shell: Fetch = () => import('./user/user.page');

/** What a candidate goes to every day. The build makes few files of these screens. */
const screens: Readonly<Record<string, Fetch>> = {
  dashboard: () => import('@app/home/candidate/dashboard.page'),
  submittals: () => import('@app/applications/submittals/submittals.page'),
  job: () => import('@app/jobs/search/job-search.page'),
  'per-diem': () => import('@app/perdiem/schedule/my-schedule/my-schedule.page'),
  assignments: () => import('@app/assignments/assignment-list/assignments.page'),
  timesheet: () => import('@app/timesheets/timesheet-list/timesheet.page'),
};

/** Fetches what every address of a candidate needs, and where a tab leads there, its screen. */
export async function fetchTab(address: string): Promise<void> {
  await Promise.all([shell(), screens[address.replace('/user/', '')]?.()]);
}
