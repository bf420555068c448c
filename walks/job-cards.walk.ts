/*
 * Checks two things that open from the visitor's list of jobs: the sheet with a facility's staff
 * jobs, including the link to pass one on, and the map when its script doesn't load. The expected
 * jobs and links are worked out from the platform's world and settings, while the map's script
 * request is held by hand to decide when it fails.
 */
import type { Route } from '@playwright/test';
import settings from '../sandbox/settings.json' with { type: 'json' };
import { JobSearch } from './screens/job-search.ts';
import { checkAccessibility, expect, test } from './walk.ts';

test('a visitor finds the staff jobs of a facility and passes one on', async ({
  page,
  context,
  platform,
}) => {
  // Reading the clipboard back needs a permission of its own, beside the one for writing.
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await page.goto('/job');
  const cards = page.locator('app-job-search app-job-card');
  const card = cards.filter({ has: page.getByRole('button', { name: 'Staff', exact: true }) });
  const title = card.first().getByRole('heading').getByRole('button');
  // The label of the title is built from profession, specialty, facility and place. The same text
  // is put together below to pick the matching jobs from the world, where “Staff” is called PERM.
  const name = (await title.getAttribute('aria-label')) ?? '';
  await checkAccessibility(page);
  await card.first().getByRole('button', { name: 'Staff', exact: true }).click();

  const sheet = page.locator('app-other-type-job');
  const others = platform.world.jobs.filter(
    ({ jobTypeId, profession, specialty, clientName, city, stateCode }) =>
      jobTypeId === 'PERM' &&
      name === `${profession} | ${specialty}, ${clientName}, ${city}, ${stateCode}`,
  );
  await expect(sheet.getByRole('heading', { name: 'Staff' })).toBeVisible();
  await expect(sheet.locator('app-job-card')).toHaveCount(others.length);
  await checkAccessibility(page);

  await sheet.getByRole('button', { name: 'Share this job' }).first().click();
  await expect(page.getByText('Link copied')).toBeVisible();
  const link = await page.evaluate(() => navigator.clipboard.readText());
  const links = others.map(({ jobId }) => `${settings.webUrl}/user/job/${jobId}/details`);
  // The sheet may order its cards differently from the world, so the copied link has to be one of
  // the expected ones, not the first.
  expect(links).toContain(link);

  await sheet.getByRole('button', { name }).first().click();
  await expect(page.locator('app-job-details')).toBeVisible();
});

test('a map that doesn’t load says so, keeps the way back free and tries again', async ({
  context,
  page,
  platform,
}) => {
  platform.expectErrors(/maps\/api/);
  const search = await JobSearch.open(page);
  // Catches the request for the script and keeps it open, so that loading neither succeeds nor
  // fails. The function given to a promise runs at once, which starts the routing before the map
  // is tapped.
  const unanswered = new Promise<Route>((resolve) => {
    void context.route(/\/maps\/api\/js/, (route) => resolve(route));
  });
  await page.getByLabel('Map', { exact: true }).click();
  // Whoever gives up waiting gets the same message as after a failure.
  await page.getByRole('button', { name: 'Cancel' }).click();
  const map = page.locator('app-map-view');
  await expect(map.getByText('The map didn’t load')).toBeVisible();
  await expect(map.getByRole('button', { name: 'Load More' })).toBeHidden();

  // The held request is ended and the route removed before the second try, which would otherwise
  // be caught as well.
  await (await unanswered).abort();
  await context.unroute(/\/maps\/api\/js/);
  await map.getByRole('button', { name: 'Try again' }).click();
  await expect(map.getByRole('button', { name: 'Load More' })).toBeVisible();
  await map.getByRole('button', { name: 'Back' }).click();
  await expect(search.jobs.first()).toBeVisible();
});
