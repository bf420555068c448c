import { LoginScreen } from './screens/login.ts';
import { ScheduleScreen } from './screens/schedule.ts';
import { checkAccessibility, expect, test } from './walk.ts';

test('an old link leads to open shifts, own shifts and free days', async ({ page, platform }) => {
  test.slow();
  const shifts = new ScheduleScreen(page);
  const cards = page.locator('app-open-shift-card');
  await (await LoginScreen.open(page)).signIn('perdiem@carrowmede.test');
  await expect(page).toHaveURL(/dashboard/);
  await page.goto('/user/set-availability');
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
  // The month in which the requested day lies.
  const wanted = shifts.button('Withdraw Shift').first();
  await expect(async () => {
    if (!(await wanted.isVisible())) await shifts.tap('Next month');
    await expect(wanted).toBeVisible({ timeout: 5000 });
  }).toPass();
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
});
