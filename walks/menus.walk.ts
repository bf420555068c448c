import { playPhone } from './phone.ts';
import { LoginScreen } from './screens/login.ts';
import { Shell } from './screens/shell.ts';
import { checkAccessibility, expect, hold, settle, test, withdraw } from './walk.ts';

test('a phone enrols with a fingerprint, signs in by it and clears its badge', async ({
  page,
  platform,
}) => {
  test.slow();
  const phone = await playPhone(page, { platform: 'ios' });
  const shell = new Shell(page);
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await login.fingerprintOffer.getByRole('button', { name: 'Yes' }).click();
  await expect(login.fingerprintOffer).toHaveCount(0);

  await shell.logOut();
  await expect(page).toHaveURL(/\/home$/);
  // A start that finds the clearing unfinished ends it, and begins on the home screen.
  await expect.poll(() => phone.preferences.has('userInfo')).toBe(false);
  await page.goto('/login');
  await expect(page).toHaveURL(/\/user\/dashboard$/);

  // Who comes back stays where they were, and sees it at the bell; who starts the app is led there.
  await shell.choose('Tutorials');
  phone.badge = 3;
  platform.world.device('walk-phone').badgeCount = 3;
  await phone.emit('App.resume');
  const bell = page.locator('app-tutorials').getByRole('button', { name: /^Notifications/ });
  await expect(bell).toHaveAccessibleName('Notifications, some unread');
  await expect(page).toHaveURL(/\/user\/tutorials$/);
  // It is read now; the next news comes after that has been told.
  await expect.poll(() => platform.world.device('walk-phone').badgeCount).toBe(0);
  platform.world.device('walk-phone').badgeCount = 3;
  await page.goto('/');
  await expect(page).toHaveURL(/\/user\/notifications$/);
  expect(phone.badge).toBe(0);
  expect(platform.world.device('walk-phone').badgeCount).toBe(0);

  await shell.choose('User Settings', 'Face/Fingerprint Login');
  await page.getByRole('button', { name: 'Disable' }).click();
  await shell.logOut();
  await expect(page).toHaveURL(/\/home$/);
  await expect.poll(() => phone.preferences.has('userInfo')).toBe(false);
  // What a notification leads to doesn't cover the question.
  const data = { category: 'SUBMITTALS', subCategory: 'OFFERED', jobSubmittalId: '8002' };
  const notification = { id: '1', data };
  await phone.emit('PushNotifications.pushNotificationActionPerformed', { notification });
  await login.signIn('travel@carrowmede.test');
  await login.fingerprintOffer.getByRole('button', { name: 'Not Now' }).click();
  await expect(page.getByRole('button', { name: 'Review & Sign Contract' })).toBeVisible();
});

test('the menu shows what the agency and the candidate have', async ({ page, platform }) => {
  const login = await LoginScreen.open(page);
  const shell = new Shell(page);
  await login.signIn('perdiem@carrowmede.test');
  await shell.openMenu();
  await expect(shell.menu).toContainText('Access Pass');
  await expect(await shell.openGroup('Preferences')).toHaveText([
    'Auto Submit',
    'Job',
    'Pay Package',
    'Notifications',
    'Job Alerts',
  ]);
  await expect(await shell.openGroup('Per Diem')).toHaveText([
    'Tutorials',
    'Approved Shifts',
    'Scheduler',
    'Compliance',
  ]);
  await checkAccessibility(page);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: 'Menu' })).toBeFocused();

  withdraw(platform, 'AUTO_SUBMIT_PERMISSION', 'DISPLAY_ACCESS_PASS', 'ENABLE_PRN_SCREENS');
  withdraw(platform, 'TIMESHEETS_ENABLE_MANUAL_ENTRY', 'TIMESHEETS_ENABLE_UPLOAD');
  await page.reload();
  await shell.openMenu();
  await expect(shell.menu).not.toContainText('Access Pass');
  await expect(shell.menu).not.toContainText('Per Diem');
  await expect(await shell.openGroup('Preferences')).toHaveText([
    'Job',
    'Pay Package/Submittal',
    'Notifications',
    'Job Alerts',
  ]);
  await expect(await shell.openGroup('Quick Links')).toHaveText([
    'Quick Apply',
    'Assignments',
    'Applications',
    'Refer a Friend',
  ]);
});

test('the tab bar marks the page, whatever a followed notification has left in its address', async ({
  page,
}) => {
  await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
  await expect(page).toHaveURL(/dashboard/);
  await page.goto('/user/dashboard?jobId=9001');
  await expect(new Shell(page).tabs.locator('[aria-current]')).toHaveText('Home');
});

test('web pages open in a phone’s browser, which allows them only in the tap itself', async ({
  context,
  page,
  platform,
}) => {
  await page.addInitScript(() => {
    const open = window.open.bind(window);
    let isTapped = false;
    const tap = () => {
      isTapped = true;
      setTimeout(() => (isTapped = false));
    };
    document.addEventListener('click', tap, true);
    window.open = (...page) => (isTapped ? open(...page) : null);
  });
  // This agency keeps the profile on a page of its back office.
  withdraw(platform, 'DISPLAY_MOBILE_PROFILE_SCREENS');
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  const pages: [RegExp, ...string[]][] = [
    [/\/pages\/profile/, 'User Settings', 'Update My Profile'],
    [/\/pages\/faq/, 'FAQ Page'],
  ];
  for (const [address, ...entries] of pages) {
    const opened = context.waitForEvent('page');
    await new Shell(page).choose(...entries);
    await expect(await opened).toHaveURL(address);
    await page.bringToFront();
  }
});

test('the pay package opens with its settings, or says that it can’t', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/candidatepaypackage/);
  const login = await LoginScreen.open(page);
  const shell = new Shell(page);
  await login.signIn('travel@carrowmede.test');
  platform.disturb.refuseNext(/candidatepaypackage/, 500);
  await shell.choose('Preferences', 'Pay Package');
  await expect(page.getByText('Refused.')).toBeVisible();
  await shell.choose('Preferences', 'Pay Package');
  await expect(shell.title('Pay Package Settings')).toBeVisible();
});

test('a campaign greets a visitor and a candidate who have just arrived', async ({
  page,
  platform,
}) => {
  platform.world.agency.configuration.enableMarketingCampaign = true;
  await page.goto('/');
  await expect(page).toHaveURL(/\/campaign\?campaignId=2$/);
  await page.goto('/contactus');
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await expect(new Shell(page).tabs).toBeVisible();
  await page.goto('/');
  await expect(page).toHaveURL(/\/user\/campaign\?campaignId=2$/);
});

test('the first run on a phone begins with the tutorials, later ones don’t', async ({ page }) => {
  test.slow();
  const phone = await playPhone(page, { platform: 'android' });
  phone.preferences.clear();
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await login.fingerprintOffer.getByRole('button', { name: 'Not Now' }).click();

  // On a slow network they come too late for who has begun something.
  const answer = await hold(page, /\/tutorials\//);
  const wanted = page.waitForRequest(/\/tutorials\//);
  await page.goto('/');
  await wanted;
  await page.getByRole('button', { name: 'Feedback' }).click();
  answer();
  await settle(page);
  await expect(page).toHaveURL(/\/user\/dashboard$/);
  await expect(page.locator('app-feedback-popup')).toBeVisible();

  await page.goto('/');
  await expect(page).toHaveURL(/\/user\/tutorials\?onInitiateApp=true$/);

  phone.preferences.set('hasViewedTutorial', '1.0.0');
  await page.goto('/');
  await expect(page).toHaveURL(/\/user\/dashboard$/);
  await new Shell(page).openMenu();
  await expect(page.getByText('New!')).toHaveCount(0);
});
