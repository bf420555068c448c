import type { Page } from '@playwright/test';
import { day as inDays } from '../sandbox/data/dates.ts';
import { LoginScreen } from './screens/login.ts';
import { ScheduleScreen } from './screens/schedule.ts';
import { checkAccessibility, expect, settle, test } from './walk.ts';

/** No menu leads to this page. */
async function followLink(page: Page): Promise<void> {
  await (await LoginScreen.open(page)).signIn('perdiem@carrowmede.test');
  await expect(page).toHaveURL(/dashboard/);
  await page.goto('/user/set-availability');
}

test('an old link leads to open shifts, own shifts and free days', async ({ page, platform }) => {
  test.slow();
  const shifts = new ScheduleScreen(page);
  const cards = page.locator('app-open-shift-card');
  await followLink(page);
  await shifts.openDay(11);
  await expect(cards.first()).toBeVisible();
  await checkAccessibility(page);
  await cards.first().getByRole('button', { name: 'Request Shift' }).click();
  await shifts.answer('Would you like this shift?', 'Yes');
  await shifts.write('Initials', 'JLE');
  await shifts.tap('I Accept');
  await shifts.answer('This shift has been requested.', 'Okay');
  const isRequested = (status?: string) => status === 'CANDIDATE_CONFIRMED';
  const requests = () =>
    platform.world.shifts.filter((each) => isRequested(each.candidates.get(1002)?.status));
  const before = requests().length;

  await page.getByText('My Shifts', { exact: true }).click();
  await page.getByRole('button', { name: 'List' }).click();
  const day = new Date();
  const month = day.getMonth();
  day.setDate(day.getDate() + 11);
  if (day.getMonth() !== month) await shifts.tap('Next month');
  const wanted = shifts.button('Withdraw Shift').first();
  await checkAccessibility(page);
  await wanted.click();
  await shifts.answer('Are you sure you want to withdraw your shift?', 'Yes');
  await shifts.write('Reason', 'My sitter is ill.');
  await shifts.tap('Submit');
  await shifts.answer('We will let your recruiter know', 'Okay');
  expect(requests()).toHaveLength(before - 1);

  await page.goto('/user/set-availability?routeFrom=availability');
  await expect(page.getByRole('button', { name: 'Set Availability' })).toBeVisible();
  await checkAccessibility(page);
  // What is saved shows at once.
  await shifts.tap('Calendar');
  await shifts.tap('Set Availability');
  await page.getByRole('checkbox', { name: 'Nights' }).click();
  await shifts.tap('Save');
  await shifts.openDay(2);
  await shifts.tap('Save');
  await shifts.answer('Your availability has been added.', 'Okay');
  const soon = page.locator(`app-availability-month [data-date="${inDays(2)}"]`);
  await expect(soon.getByRole('button').first()).toHaveAccessibleName(/Nights/);
});

test('a day with many shifts comes page by page, also when one page fails', async ({
  page,
  platform,
}) => {
  const shifts = new ScheduleScreen(page);
  const cards = page.locator('app-open-shift-card');
  const shift = platform.world.shifts.find((each) => each.orderId === 6033);
  if (!shift) throw new Error('No open shift to copy.');
  for (let orderId = 9001; orderId <= 9044; orderId += 1) {
    platform.world.shifts.push({ ...shift, orderId, candidates: new Map() });
  }
  await followLink(page);
  await shifts.openDay(11);
  await expect(cards).toHaveCount(20);
  platform.disturb.refuseNext(/openshift\/search/, 502, 'busy', 'Busy.');
  platform.expectErrors(/openshift\/search/);
  await cards.last().scrollIntoViewIfNeeded();
  await expect(page.getByText('The next shifts didn’t load')).toBeVisible();
  await shifts.tap('Try again');
  // Who still stands at the end of the list gets the page after this one too.
  await expect(cards.nth(39)).toBeAttached();
  await cards.last().scrollIntoViewIfNeeded();
  await expect(cards).toHaveCount(45);

  // Who thinks better of a request finds the list as it was.
  await cards.last().getByRole('button', { name: 'Request Shift' }).click();
  await shifts.answer('Would you like this shift?', 'Yes');
  await expect(shifts.button('I Accept')).toBeVisible();
  await shifts.tap('Back');
  await expect(shifts.button('I Accept')).toHaveCount(0);
  await settle(page);
  await expect(cards).toHaveCount(45);
});

test('a progress call that fails blocks open shifts alone, and only until it is known', async ({
  page,
  platform,
}) => {
  const progress = /dashboard\/steps/;
  const failed = page.getByText('Your shifts didn’t load');
  const cards = page.locator('app-open-shift-card');
  const shifts = new ScheduleScreen(page);
  platform.expectErrors(progress);
  await page.route(progress, (route) => route.fulfill({ status: 502 }));
  await followLink(page);
  await expect(failed).toBeVisible();
  await page.getByText('My Shifts', { exact: true }).click();
  await expect(shifts.button('List')).toBeVisible();
  await page.getByText('Open Shifts', { exact: true }).click();
  await page.unroute(progress);
  await shifts.tap('Try again');
  await shifts.openDay(11);
  await expect(cards.first()).toBeVisible();

  await page.route(progress, (route) => route.fulfill({ status: 502 }));
  const answered = page.waitForResponse(progress);
  await page.locator('app-pickup-shift ion-refresher').dispatchEvent('ionRefresh');
  await answered;
  await settle(page);
  await expect(cards.first()).toBeVisible();
  await expect(failed).toHaveCount(0);
});

test('a chip opens the list that it counts, and what is chosen there is kept', async ({ page }) => {
  const shifts = new ScheduleScreen(page);
  const facility = (name: string) => page.getByRole('option', { name });
  await followLink(page);
  await shifts.tap('Filters');
  await page.getByRole('combobox', { name: 'Facility' }).click();
  await facility('Cedar Ridge Community Hospital').click();
  await shifts.tap('Save');
  await expect(facility('Cedar Ridge Community Hospital')).toHaveCount(0);
  await shifts.tap('Save');
  await shifts.tap('Facility (1)');
  await facility('Northfield Medical Center').click();
  await shifts.tap('Save');
  await expect(shifts.button('Facility (2)')).toBeVisible();
  await page.reload();
  await shifts.tap('Remove Facility (2)');
  await expect(shifts.button('Facility (2)')).toHaveCount(0);
});
