import { GotoPage, type LoginRedirectParams } from '@app/core/notices/notice-ways';

export interface Destination {
  readonly path: string;
  readonly queryParams?: Readonly<Record<string, string | boolean | undefined>>;
}

const dashboard: Destination = { path: '/user/dashboard' };
const jobs: Destination = { path: '/user/job' };

/** Where a session begins for each; what a shift, a file or an application needs opens above the home screen. */
const pages = new Map<string, (query: LoginRedirectParams) => Destination>([
  [GotoPage.Shift, () => dashboard],
  [GotoPage.FacilityFile, () => dashboard],
  [GotoPage.Application, () => dashboard],
  [GotoPage.Alerts, ({ preferenceId }) => myAlerts({ preferenceId })],
  [GotoPage.Availability, () => myAlerts({ showAvailability: true })],
  [GotoPage.Applications, () => ({ path: '/user/submittals' })],
  [
    GotoPage.Timecards,
    ({ subcategory, category }) => ({
      path: '/user/notifications',
      queryParams: { subcategory, category },
    }),
  ],
  [GotoPage.Jobs, () => jobs],
]);

const myAlerts = (queryParams: Destination['queryParams']) => ({
  path: '/user/my-alerts',
  queryParams,
});

/** Where a new session begins; none when nobody was on the way to anywhere. */
export function destinationAfterSignIn(
  query: LoginRedirectParams,
  isPerDiem: boolean,
): Destination | undefined {
  const { goto, gotoPage, subcategory } = query;
  const page = gotoPage ? pages.get(gotoPage) : undefined;
  if (page) return page(query);
  if (goto === 'job') return jobs;
  if (goto === 'shift') return { ...jobs, queryParams: { fromPerDiem: true } };
  const target = gotoPage ? { path: `/user/${gotoPage}` } : dashboard;
  if (!subcategory) return gotoPage ? target : undefined;
  if (subcategory === 'PAY_DETAILS') return { ...target, queryParams: { ...query } };
  return isPerDiem ? target : { ...target, queryParams: { subcategory } };
}
