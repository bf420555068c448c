import { samplePassword } from '../sandbox/data/candidates.ts';
import { playPhone } from './phone.ts';
import { JobSearch } from './screens/job-search.ts';
import { LoginScreen } from './screens/login.ts';
import { Shell } from './screens/shell.ts';
import { checkAccessibility, expect, hold, loseAnswer, settle, test } from './walk.ts';

test('a candidate signs in, stays signed in and signs out', async ({ page }) => {
  const login = await LoginScreen.open(page);
  const shell = new Shell(page);
  await expect(login.email).toBeVisible();
  await checkAccessibility(page);

  await login.signIn('travel@carrowmede.test');
  await expect(page).toHaveURL(/\/user\/dashboard$/);
  await expect(shell.tabs).toContainText('Applications');
  await checkAccessibility(page);

  await page.reload();
  await expect(shell.tabs).toBeVisible();

  await shell.logOut();
  await expect(page).toHaveURL(/\/home$/);
  await page.goto('/user/dashboard');
  await expect(page).toHaveURL(/\/home$/);
});

test('a sign-in leads to where the candidate was going', async ({ page, platform }) => {
  const login = new LoginScreen(page);
  const shell = new Shell(page);
  for (const [query, address] of [
    // To the matches of that alert.
    ['gotoPage=my-alerts&preferenceId=704', /\/user\/job$/],
    ['gotoPage=no-such-page', /\/user\/dashboard$/],
  ] as const) {
    await page.goto(`/login?${query}`);
    await login.signIn('perdiem@carrowmede.test');
    await expect(page).toHaveURL(address);
    await shell.openTab('Home');
    await shell.logOut();
    await expect(page).toHaveURL(/\/home$/);
  }
  const candidate = platform.world.candidates.find((each) => each.userName.startsWith('perdiem'));
  expect(candidate?.shiftPreferences.size).toBe(1);
});

test('jobs picked before the sign-in are applied for, with the standard pay package', async ({
  page,
  platform,
}) => {
  const [job] = platform.world.jobs;
  const candidate = platform.world.candidates.find((each) => each.userName.startsWith('new'));
  const login = await LoginScreen.open(page);
  await page.evaluate((id) => localStorage.setItem('selectedJobIds', `[${id}]`), job?.jobId);
  await login.signIn(candidate?.userName ?? '');
  await expect(page.getByRole('alertdialog')).toContainText('applied successfully');
  await expect
    .poll(() => candidate?.submittals.at(-1))
    .toMatchObject({
      jobId: job?.jobId,
      payPackage: { dealSheetTravelAllowanceTypeId: 'DEFAULT' },
    });
});

test('picked jobs are forgotten when a visitor closes what asks for an account', async ({
  page,
  platform,
}) => {
  const [job] = platform.world.jobs.filter(
    ({ offeringId, jobTypeId }) => offeringId === 'NURSING' && jobTypeId === 'TRAVEL',
  );
  await page.goto('/login');
  await page.evaluate((id) => localStorage.setItem('setSelectedJobIds', `[${id}]`), job?.jobId);
  platform.world.jobs.splice(0, Infinity, ...(job ? [job] : []));
  await page.goto('/job?isRegistrationCancelled=true');
  await page.getByRole('button', { name: 'Apply' }).click();
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(page.getByRole('button', { name: 'Get Access' })).toBeVisible();
  const kept = () => page.evaluate(() => localStorage.getItem('selectedJobIds'));
  expect(await kept()).toBe(`[${job?.jobId}]`);
  // Beside the sheet.
  await page.mouse.click(20, 20);
  await expect.poll(kept).toBe('[]');
});

test('an expired session is renewed once, however many calls need it', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/^401 /);
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await new Shell(page).openTab('Jobs');
  const search = new JobSearch(page);
  const travelJob = await search.jobs.first().innerText();
  const travelJobs = await search.results.innerText();

  platform.world.expireTokens();
  await search.choose('Local');
  await expect(search.results).not.toHaveText(travelJobs);
  await expect(search.jobs.first()).not.toHaveText(travelJob, { useInnerText: true });
  const renewals = platform.requests.filter(({ body }) =>
    JSON.stringify(body).includes('refresh_token'),
  );
  expect(renewals).toHaveLength(1);
});

test('a phone shows the splash and the tutorials, and keeps the session over a restart', async ({
  page,
  platform,
}) => {
  // Each start takes the five seconds of the splash.
  test.slow();
  const phone = await playPhone(page, { platform: 'ios' });
  phone.preferences.clear();
  const shell = new Shell(page);
  const login = await LoginScreen.open(page);
  await expect(shell.splash).toBeVisible();
  await expect(shell.splash).toBeHidden();
  const slides = /\/tutorials\//;
  const answer = await hold(page, slides);
  const wanted = page.waitForRequest(slides);
  await login.signIn('travel@carrowmede.test');
  await wanted;
  await settle(page, { held: slides });
  // Nobody takes the form for free while the slides come.
  await expect(page.locator('ion-loading')).toBeVisible();
  answer();
  await page.getByRole('button', { name: 'Not Now' }).click();
  await expect(page).toHaveURL(/\/user\/tutorials\?onInitiateApp=true$/);
  await page.getByRole('button', { name: 'Slide 3 of 3' }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page).toHaveURL(/\/user\/dashboard$/);
  await expect.poll(() => phone.preferences.get('hasViewedTutorial')).toBe('1.0.0');
  expect([...phone.keychain.keys()].join()).toContain('ACCESS_TOKEN');
  expect([...phone.preferences.keys()].join()).not.toContain('TOKEN');

  // A phone may clear what its web view keeps.
  await page.evaluate(() => localStorage.clear());
  await page.goto('/');
  await expect(shell.splash).toBeVisible();
  await expect(shell.splash).toBeHidden();
  await expect(shell.tabs).toBeVisible();

  // Whose session has ended meanwhile reads so, however long the splash takes.
  platform.expectErrors(/^401 /);
  platform.disturb.refuseNext(/candidate/, 401, 'invalid_token');
  await page.reload();
  await expect(shell.splash).toBeVisible();
  await expect(shell.splash).toBeHidden();
  const words = page.locator('ion-toast', { hasText: 'Your session has ended.' });
  await expect(words).toBeInViewport();
  await expect(words).toHaveJSProperty('duration', 0);
});

test('a wrong password is told in the words of the platform', async ({ page, platform }) => {
  platform.expectErrors(/oauth2\/token/);
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test', 'Wrong1234');
  // Told once, in the form, until something else is typed.
  await expect(login.message('Username or password is incorrect.')).toBeVisible();
  await login.fill('travel@carrowmede.test');
  await expect(login.message('Username or password is incorrect.')).toBeHidden();

  // What stands between the app and the platform has none.
  await page.route(/oauth2\/token/, (route) => route.fulfill({ status: 502, body: 'Bad gateway' }));
  await login.submit.click();
  await expect(login.message('An error has occurred, please try again.')).toBeVisible();
});

test('the Enter key signs in from a field, and follows the link that it stands on', async ({
  page,
}) => {
  const login = await LoginScreen.open(page);
  await login.fill('travel@carrowmede.test');
  await page.getByRole('button', { name: 'Forgot Password?' }).press('Enter');
  await expect(page).toHaveURL(/\/forgot-password/);
  const reset = page.locator('app-forgot-password');
  await expect(reset.getByRole('textbox', { name: 'Email' })).toHaveValue('travel@carrowmede.test');
  await page.goBack();
  await expect(login.email).toHaveValue('travel@carrowmede.test');
  await login.fill('travel@carrowmede.test');
  await login.email.press('Enter');
  await expect(page).toHaveURL(/\/user\/dashboard$/);
});

test('a password manager signs in without the button', async ({ page }) => {
  const login = await LoginScreen.open(page);
  await login.fill('travel@carrowmede.test');
  await page.locator('app-login form').evaluate((form: HTMLFormElement) => form.requestSubmit());
  await expect(page).toHaveURL(/\/user\/dashboard$/);
});

test('a generated password is replaced before the candidate goes on', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/resetpassword/);
  platform.disturb.refuseNext(/resetpassword/, 400, 'password.used', 'Choose another password.');
  const login = await LoginScreen.open(page);
  // The loader of a slow answer fades while the form comes up.
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  platform.disturb.delay = 500;
  await login.signIn('generated@carrowmede.test');
  await expect(login.newPassword.heading).toBeFocused();
  platform.disturb.delay = 0;
  await expect(page.getByText('This field is required.')).toBeHidden();
  await checkAccessibility(page);

  await login.newPassword.choose(`${samplePassword}2`);
  await expect(login.message('Choose another password.')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  // It is taken, but the app doesn't hear of it.
  await page.route('**/resetpassword?*', loseAnswer, { times: 1 });
  await login.newPassword.choose(`${samplePassword}3`);
  await login.newPassword.confirm();
  await expect(page).toHaveURL(/\/user\/dashboard$/);
});

test('maintenance covers the app until the platform answers again', async ({ page, platform }) => {
  platform.expectErrors(/503/);
  await page.clock.install();
  const login = await LoginScreen.open(page);
  const shell = new Shell(page);
  await expect(login.email).toBeVisible();

  platform.disturb.maintenance = true;
  await login.signIn('travel@carrowmede.test');
  await expect(shell.maintenance).toBeVisible();
  await checkAccessibility(page);

  platform.disturb.maintenance = false;
  await page.clock.fastForward(30_000);
  await expect(shell.maintenance).toBeHidden();
  await login.signIn('travel@carrowmede.test');
  await expect(shell.tabs).toBeVisible();
});

test('a lost network is told once, and again to a person who taps “Login”', async ({
  context,
  page,
  platform,
}) => {
  platform.expectErrors(/ERR_INTERNET_DISCONNECTED/);
  const login = await LoginScreen.open(page);
  const shell = new Shell(page);
  await expect(login.email).toBeVisible();
  // The app loads the notice, like its menu and other screens, while it is idle.
  await page.waitForFunction(() => customElements.get('ion-alert'));
  await expect(page.locator('app-side-menu')).toBeAttached();
  await settle(page);

  await context.setOffline(true);
  const okay = page.getByRole('button', { name: 'Okay' });
  await okay.click();
  await expect(shell.offline).toHaveCount(0);
  await login.signIn('perdiem@carrowmede.test');
  await expect(shell.offline).toHaveCount(1);
  await okay.click();

  await context.setOffline(false);
  await login.signIn('perdiem@carrowmede.test');
  await expect(shell.tabs).toBeVisible();
});

test('a visitor lands on home and finds the way by the menu', async ({ page }) => {
  const shell = new Shell(page);
  await page.goto('/');
  await expect(page).toHaveURL(/\/home$/);
  await shell.choose('Contact Us');
  await expect(page).toHaveURL(/\/contactus$/);
  await shell.choose('Job Search');
  await expect(page).toHaveURL(/\/job$/);
});
