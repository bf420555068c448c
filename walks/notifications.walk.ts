import { CandidateHome } from './screens/candidate-home.ts';
import { choose } from './screens/choose.ts';
import { FeedbackScreen, NotificationsScreen } from './screens/notifications.ts';
import { TimecardList } from './screens/timecards.ts';
import { checkAccessibility, expect, test } from './walk.ts';

test('the bell shows what is new, and the list keeps what is pinned and deleted', async ({
  page,
  platform,
}) => {
  test.slow();
  await CandidateHome.open(page, 'travel');
  await page.getByRole('button', { name: 'Notifications, some unread' }).click();
  const list = new NotificationsScreen(page);
  const none = page.getByText('No notifications yet.');
  await list.group('Per Diem').click();
  await expect(none).toBeVisible();
  await list.group('Per Diem').click();
  await expect(none).toBeHidden();
  await list.group('Assignments').click();
  await expect(list.titles.first()).toHaveText('Your assignment ends soon , new');
  await expect(list.titles.nth(1)).toHaveText('You are booked!');
  await checkAccessibility(page);

  await expect(list.cards).toHaveCount(10);
  await list.loadMore.click();
  await expect(list.cards).toHaveCount(17);
  const feedback = list.card('How was your assignment?');
  await feedback.getByRole('button', { name: 'Pin' }).click();
  await expect(list.titles.first()).toHaveText('How was your assignment?');
  await list.card('You are booked!').getByRole('button', { name: 'Delete' }).click();
  await expect(list.card('You are booked!')).toHaveCount(0);
  await expect(list.group('Assignments')).toContainText('17');

  await page
    .getByRole('navigation', { name: 'Main' })
    .getByRole('button', { name: 'Home' })
    .click();
  await expect(page.getByRole('button', { name: 'Notifications', exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'Notifications', exact: true }).click();
  await list.group('Assignments').click();
  await expect(list.titles.first()).toHaveText('How was your assignment?');
  await expect(list.titles.nth(1)).toHaveText('Your assignment ends soon');
  await expect(list.group('Assignments')).toContainText('16');
  // All that are older come once, though the pinned one stands above them.
  await list.loadMore.click();
  await expect(list.cards).toHaveCount(16);
  await list.loadMore.click();
  await expect(list.loadMore).toHaveCount(0);
  // At the end, once more for what may lie beyond the last entry's second.
  expect(platform.count(/POST .*notifications\/search/)).toBe(5);

  await list.group('Compliance').click();
  await list.cards.getByRole('button', { name: 'Delete' }).click();
  await expect(list.element.getByText('Nothing left here.')).toBeVisible();
  await expect(list.group('Compliance')).toContainText('0');
});

test('each notification leads to what it speaks of, and back to the list', async ({
  page,
  platform,
}) => {
  test.slow();
  await CandidateHome.open(page, 'travel');
  await page.goto('/user/notifications');
  const list = new NotificationsScreen(page);
  await list.view('Assignments', 'You are booked!');
  const file = page.locator('app-compliance-details');
  await expect(file.getByText('% Complete')).toBeVisible();
  await file.getByRole('button', { name: 'back' }).click();
  await expect(file).toHaveCount(0);
  await expect(list.card('You are booked!')).toBeVisible();

  platform.expectErrors(/submittalStatus/);
  platform.disturb.refuseNext(/submittalStatus/, 500, 'error', 'One moment, please.');
  await list.view('Applications', 'You have an offer!');
  const failure = page.locator('ion-toast').filter({ hasText: 'One moment, please.' });
  await failure.getByRole('button', { name: 'OK' }).click();

  const job = platform.world.jobs.find(({ jobId }) => jobId === 9122);
  Object.assign(job ?? {}, { statusCode: 'CLOSED' });
  await list.view('Pay Details', 'Pay details of a new job');
  const gone = page.getByRole('alertdialog', { name: 'The job is no longer available.' });
  await gone.getByRole('button', { name: 'Okay' }).click();
  await expect(page.locator('app-job-details')).toHaveCount(0);

  await list.view('Assignments', 'How was your assignment?');
  const feedback = new FeedbackScreen(page);
  await expect(feedback.facility).toContainText('Cedar Ridge Community Hospital');
  await expect(feedback.submit).toBeDisabled();
  await feedback.rate('Good');
  await feedback.choose('Friendly team');
  // Each second tap takes the facility back, but nothing of what was said about it.
  const facility = feedback.facility.getByRole('combobox');
  for (let taps = 0; taps < 4; taps++) await choose(facility, 'Cedar Ridge Community Hospital');
  await checkAccessibility(page);
  platform.expectErrors(/feedback\/create/);
  platform.disturb.refuseNext(/feedback\/create/, 500, 'error', 'Please try again.');
  await feedback.submit.click();
  await expect(page.getByText('Please try again.')).toBeVisible();
  await feedback.submit.click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Okay' }).click();
  await expect(page).toHaveURL(/\/user\/dashboard$/);
  expect(platform.world.candidateNamed('travel@carrowmede.test')?.feedback).toEqual([
    {
      feedbackType: 'FACILITY',
      clientId: 503,
      label: 'Cedar Ridge Community Hospital',
      rating: 4,
      pros: 'Friendly team',
      cons: 'None',
      improvement: 'None',
      candidateId: 1001,
    },
  ]);
});

test('the way back from a missing timecard leads to the list', async ({ page }) => {
  await CandidateHome.open(page, 'travel');
  await page.goto('/user/notifications?subcategory=MISSING_TIMESHEET&category=ASSIGNMENT');
  await expect(new TimecardList(page).cards.first()).toBeVisible();
  await page.goBack();
  const list = new NotificationsScreen(page);
  await list.group('Assignments').click();
  await expect(list.cards.first()).toBeVisible();
  await expect(page).toHaveURL(/\/user\/notifications$/);
});
