import { CandidateHome, ExtensionForm } from './screens/candidate-home.ts';
import { JobDetails } from './screens/job-details.ts';
import { Shell } from './screens/shell.ts';
import {
  checkAccessibility,
  endApp,
  expect,
  loseNetwork,
  test,
  type WalkPlatform,
} from './walk.ts';

const running = ({ world }: WalkPlatform) =>
  world.candidates.flatMap((each) => each.assignments).find((each) => each.showExtensionRequest);

test('a changed contract is signed from the home screen, and the offers stay', async ({
  page,
  platform,
}) => {
  test.slow();
  const home = await CandidateHome.open(page, 'travel');
  await expect(home.message.getByRole('button')).toHaveText([
    'Sign Revised Contract',
    'Outstanding Offers',
  ]);
  await checkAccessibility(page);
  expect(platform.count(/announcements|candidates\/\d+\/assignments$|calculatepercentage/)).toBe(3);

  // The contract is signed all the same.
  platform.expectErrors(/\/signed/);
  platform.disturb.refuseNext(/POST .*\/signed/, 500);
  await home.signRevisedContract();
  await expect(home.message.getByRole('button')).toHaveText(['Outstanding Offers']);
  await home.message.getByRole('button', { name: 'Outstanding Offers' }).click();
  await expect(page).toHaveURL(/\/user\/submittals$/);
});

test('an assignment is extended with days off, and the request taken back', async ({
  page,
  platform,
}) => {
  test.slow();
  const home = await CandidateHome.open(page, 'travel');
  const sheet = await home.openExtension();
  const form = await sheet.answer('Yes, I want to extend');
  await form.chooseDays('Time Off Requests', '12', '14');
  // What a refused save leaves on the screen can be sent again.
  platform.expectErrors(/extensionrequest|ERR_/);
  platform.disturb.refuseNext(/POST .*extensionrequest/, 500);
  await form.submit.click();
  await expect(page.locator('ion-toast')).toBeVisible();
  await form.send();
  const days = /"\d\d\/12\/\d{4}","\d\d\/14\/\d{4}"/;
  expect(running(platform)?.extension?.timeOfRequest).toMatch(days);
  await expect(sheet.element).toContainText('13 Week(s)');
  await expect(sheet.element).toContainText(/\d\d\/12\/\d{4}, \d\d\/14\/\d{4}/);
  await checkAccessibility(page);

  // The request is taken back in a lift: the next try finds that out.
  await page.route(/extensionrequest\/\d+/, loseNetwork, { times: 1 });
  await sheet.tryToCancel();
  await page.getByRole('button', { name: 'Okay' }).click();
  await expect(page.getByText('can’t tell whether this has arrived')).toBeVisible();
  await page.context().setOffline(false);
  platform.disturb.refuseNext(/GET .*extensionrequest/, 404);
  await sheet.tryToCancel();
  await expect(sheet.element).toHaveCount(0);
  expect(running(platform)?.extensionRequestId).toBeNull();
  await expect(home.assignments.first()).toContainText('Extension Details');
});

test('who isn’t extending is shown other jobs', async ({ page, platform }) => {
  const home = await CandidateHome.open(page, 'travel');
  const answer = async () => (await home.openExtension()).answer('No, I am not extending');
  const form = await answer();
  await form.element.getByText('Other', { exact: true }).click();
  await expect(form.submit).toBeDisabled();
  await form.element.getByRole('textbox').fill('Moving to the coast');
  await endApp(page);
  await page.goto('/user/dashboard');
  await answer();
  await expect(form.element.getByRole('textbox')).toHaveValue('Moving to the coast');
  await page.goBack();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Stay' }).click();
  await form.send();
  expect(running(platform)?.extension?.note).toBe('Moving to the coast');
  await expect(page).toHaveURL(/\/user\/job\/suggestion$/);

  const suggestions = page.locator('app-apply-submit-application-popup');
  const isIn = suggestions.getByRole('heading', { name: 'Your application is in!' });
  await expect(suggestions.locator('app-job-card').first()).toBeVisible();
  await suggestions.getByRole('button', { name: 'Create an Alert' }).click();
  await expect(suggestions).toBeHidden();
  await page.goBack();
  await expect(suggestions.locator('app-job-card').first()).toBeVisible();
  await expect(isIn).toBeHidden();
  await suggestions
    .locator('app-job-card')
    .first()
    .getByRole('heading')
    .getByRole('button')
    .click();
  const details = new JobDetails(page);
  await details.button('Learn More').click();
  await details.submit();
  await expect(isIn).toBeVisible();
});

test('a past facility hears of the wish to return, and its new jobs are announced', async ({
  context,
  page,
  platform,
}) => {
  test.slow();
  const home = await CandidateHome.open(page, 'travel');
  await home.element.getByRole('link', { name: 'Job History' }).click();
  const card = page.locator('app-assignment-card').filter({ hasText: 'Cedar Ridge' });
  const past = page.locator('ion-segment-button').filter({ hasText: 'Past' });
  await past.click();
  await card.getByRole('button', { name: 'Return to Facility' }).click();
  const form = new ExtensionForm(page);
  await expect(form.submit).toBeDisabled();
  await form.chooseDays('Preferred Start Date', '15');
  await form.send();
  const assignment = platform.world.candidates
    .flatMap((each) => each.assignments)
    .find((each) => each.returnInterest);
  expect(assignment?.returnInterest).toMatchObject({
    preferredStartDate: expect.stringMatching(/^\d{4}-\d\d-15$/),
    interestInReturning: 'YES',
  });

  const notice = card.getByRole('switch');
  await expect(notice).not.toBeChecked();
  // Without a network nothing changes, and every tap hears why.
  platform.expectErrors(/ERR_INTERNET_DISCONNECTED/);
  const okay = page.getByRole('button', { name: 'Okay' });
  await context.setOffline(true);
  await okay.click();
  await card.getByRole('button', { name: 'Details' }).click();
  await okay.click();
  await notice.click();
  await okay.click();
  await expect(notice).not.toBeChecked();
  await context.setOffline(false);
  await notice.click();
  await expect.poll(() => assignment?.notifyOnNewJob).toBe(true);
  await page.reload();
  await past.click();
  await expect(notice).toBeChecked();
  await checkAccessibility(page);
});

test('one failed call costs one card, and the next person sees nothing of the one before', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/\/assignments/);
  platform.disturb.refuseNext(/GET .*candidates\/\d+\/assignments$/, 500);
  const home = await CandidateHome.open(page, 'travel');
  await expect(home.message).toContainText('Hi Maya');
  await home.element.getByRole('button', { name: 'Try again' }).click();
  await expect(home.assignments).toHaveCount(2);

  await new Shell(page).logOut();
  await expect(page).toHaveURL(/\/home$/);
  platform.disturb.refuseNext(/announcements/, 500);
  platform.expectErrors(/announcements/);
  const next = await CandidateHome.open(page, 'perdiem');
  await expect(next.message).toHaveText('Welcome Jonah!');
  await expect(next.shifts.first()).toBeVisible();
  await expect(next.assignments).toHaveCount(0);
  // Old shifts may stay, but not unsaid.
  platform.expectErrors(/ordercounts/);
  platform.disturb.refuseNext(/ordercounts/, 500, 'busy', 'Please try again soon.');
  const refresher = next.element.locator('ion-refresher');
  const refusal = page.getByText('Please try again soon.');
  await refresher.dispatchEvent('ionRefresh');
  await expect(refusal).toBeVisible();
  // Another pull takes it away, unless nobody can have read it yet.
  await expect(async () => {
    await refresher.dispatchEvent('ionRefresh');
    await expect(refusal).toBeHidden({ timeout: 1000 });
  }).toPass();
  await next.shifts.getByRole('button', { name: 'Pick Up Shifts' }).first().click();
  await expect(page).toHaveURL(/\/user\/per-diem\?routeFrom=openShifts$/);
  await expect(page.getByRole('button', { name: 'Facility (1)', exact: true })).toBeVisible();
});

test('an app that is opened again shows what has changed, and counts from today', async ({
  page,
  platform,
}) => {
  await page.clock.install();
  const home = await CandidateHome.open(page, 'travel');
  const comeBack = () => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(home.assignments).toHaveCount(2);
  const nurse = platform.world.candidates.find(({ id }) => id === 1001);
  nurse?.assignments.splice(1, 1);
  // The agency counts more than its sections.
  platform.disturb.rewrite = (answer, call) =>
    call.endsWith('calculatepercentage')
      ? { ...(answer as object), profilePercentage: 90 }
      : answer;
  await comeBack();
  await expect(home.assignments).toHaveCount(1);
  await expect(home.element.getByText('Review & Update Your Details')).toBeVisible();
  // An uploaded resume doesn't say everything.
  if (nurse) nurse.profileSteps.education = false;
  await comeBack();
  await expect(home.element.getByText('Up Next: Resume / CV')).toBeVisible();
  const days = home.assignments.first().locator('app-days-left strong');
  const before = Number(await days.textContent());
  await page.clock.setSystemTime(Date.now() + 24 * 60 * 60 * 1000);
  await comeBack();
  await expect(days).toHaveText(String(before - 1));
});
