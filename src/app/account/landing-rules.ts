import type { LoginRedirectParams } from '@app/core/notices/notice-ways';

export interface Destination {
  readonly path: string;
  readonly queryParams?: Readonly<Record<string, string | boolean | undefined>>;
}

const dashboard: Destination = { path: '/user/dashboard' };
const jobs: Destination = { path: '/user/job' };

/** Names that notifications use for a page, where they differ from its address or want more. */
const pages = new Map<string, (query: LoginRedirectParams) => Destination>([
  ['prn-notifications', () => dashboard],
  ['compliance-prn', () => dashboard],
  ['submittals', () => dashboard],
  ['my-alerts', ({ preferenceId }) => myAlerts({ preferenceId })],
  ['availability_hardcoded', () => myAlerts({ showAvailability: true })],
  ['auto_submit', () => ({ path: '/user/submittals' })],
  [
    'timesheet-notifications',
    ({ subcategory, category }) => ({
      path: '/user/notifications',
      queryParams: { subcategory, category },
    }),
  ],
  ['job', () => jobs],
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
