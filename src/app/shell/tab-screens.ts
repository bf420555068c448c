// Read before the app itself is there: nothing of Angular may be imported here.

/** Whoever asks again has the screen at once: a browser looks for its file anew, behind all its other work. */
function kept<Screen>(fetch: () => Promise<Screen>): () => Promise<Screen> {
  let screen: Promise<Screen> | undefined;
  return () => {
    screen ??= fetch().catch((error: unknown) => {
      screen = undefined;
      throw error;
    });
    return screen;
  };
}

/** Holds the others. */
export const userPage = kept(() => import('./user/user.page'));

/** What a candidate goes to every day. The build makes few files of these screens. */
export const tabScreens = {
  dashboard: kept(() => import('@app/home/candidate/dashboard.page')),
  submittals: () => import('@app/applications/submittals/submittals.page'),
  job: () => import('@app/jobs/search/job-search.page'),
  'per-diem': () => import('@app/perdiem/schedule/my-schedule/my-schedule.page'),
  assignments: () => import('@app/assignments/assignment-list/assignments.page'),
  timesheet: () => import('@app/timesheets/timesheet-list/timesheet.page'),
};

/** Fetches what every address of a candidate needs, and where a tab leads there, its screen. */
export async function fetchTab(address: string): Promise<void> {
  const screens: Readonly<Record<string, () => Promise<unknown>>> = tabScreens;
  await Promise.all([userPage(), screens[address.replace('/user/', '')]?.()]);
}
