import { AgencyScreens } from './screens/agency.ts';
import { LoginScreen } from './screens/login.ts';
import { Shell } from './screens/shell.ts';
import { checkAccessibility, endApp, expect, hold, test } from './walk.ts';

test('who has no recruiter yet writes to the agency, and loses nothing when that fails once', async ({
  page,
  platform,
}) => {
  const agency = new AgencyScreens(page);
  await (await LoginScreen.open(page)).signIn('new@carrowmede.test');
  platform.disturb.rewrite = (answer, call) => (/^GET .*contactus$/.test(call) ? null : answer);
  await new Shell(page).choose('Contact Us');
  const candidate = platform.world.candidates.find((each) => each.userName.startsWith('new'));
  await expect(agency.field('First Name')).toHaveValue(candidate?.firstName ?? '');
  await checkAccessibility(page);

  platform.expectErrors(/contactus|status of 500/);
  platform.disturb.refuseNext(/POST .*contactus/, 500, 'error', 'Please try again.');
  await agency.write('When does the next orientation begin?');
  await expect(page.getByRole('alert')).toHaveText('Please try again.');
  await agency.tap('Submit');
  await expect(page.getByRole('alertdialog', { name: 'Success!' })).toBeVisible();
  expect(platform.world.outbox.map((each) => each.text)).toEqual([
    'When does the next orientation begin?',
  ]);
});

test('a candidate finds the own recruiter above the timecards, also without a network', async ({
  context,
  page,
  platform,
}) => {
  await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
  await new Shell(page).openTab('Timecards');
  await page.getByRole('button', { name: 'Contact us' }).click();
  const sheet = page.locator('app-contactus');
  const { recruiter } = platform.world.agency;
  await expect(sheet.getByRole('heading', { name: recruiter.name })).toBeVisible();
  await expect(sheet.getByRole('link', { name: 'Call' })).toHaveAttribute(
    'href',
    `tel:${recruiter.phone}`,
  );
  await sheet.getByRole('button', { name: 'Back' }).click();
  await expect(sheet).toBeHidden();

  platform.expectErrors(/ERR_INTERNET_DISCONNECTED/);
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Okay' }).click();
  await page.getByRole('button', { name: 'Contact us' }).click();
  await expect(sheet.getByRole('heading', { name: recruiter.name })).toBeVisible();
  // What the device has kept makes way for news.
  Object.assign(recruiter, { name: 'Noor Halvorsen' });
  await context.setOffline(false);
  await expect(sheet.getByRole('heading', { name: recruiter.name })).toBeVisible();
});

test('a visitor refers a friend in two steps', async ({ page, platform }) => {
  const agency = new AgencyScreens(page);
  await page.goto('/home');
  await new Shell(page).choose('Refer a friend');
  await agency.referFriend({ name: ['rosa', 'Lind'], email: '' });
  await agency.tap('Next');
  await expect(page.getByText('Please provide Phone Number or Email Address')).toBeVisible();
  await agency.field('Email Address').fill('rosa@example.com');
  await agency.tap('Next');
  await agency.field('Your First Name').fill('Ida');
  await agency.field('Your Last Name').fill('Berg');
  await agency.field('Your Email Address').fill('ida@example.com');
  await page.goBack();
  await expect(agency.field('Referral First Name')).toHaveValue('Rosa');
  // A wrong tap loses nothing.
  await agency.tap('Cancel');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Stay' }).click();
  await agency.tap('Next');
  await agency.tap('Submit');
  await page.getByRole('alertdialog', { name: 'Success!' }).getByRole('button').click();
  await expect(page).toHaveURL(/\/job$/);
  expect(platform.world.outbox).toMatchObject([{ to: 'rosa@example.com' }]);
});

test('a candidate refers a friend, also with an address of an unusual form', async ({
  page,
  platform,
}) => {
  const agency = new AgencyScreens(page);
  const [maya] = platform.world.candidates;
  if (maya) maya.userName = 'travel+nights@carrowmede.test';
  await (await LoginScreen.open(page)).signIn('travel+nights@carrowmede.test');
  await new Shell(page).choose('Quick Links', 'Refer a Friend');
  await agency.tap('Fill in form');
  await agency.referFriend({ name: ['Rosa', 'Lind'], email: '' });
  await agency.tap('Submit');
  await expect(page.getByText('Please provide Phone Number or Email Address')).toBeVisible();
  // The phone ends the app while she looks the address up.
  await endApp(page);
  await page.goto('/user/referfrnd');
  await agency.tap('Fill in form');
  await expect(agency.field('Referral First Name')).toHaveValue('Rosa');
  await agency.field('Email Address').fill('rosa@example.com');
  await agency.tap('Submit');
  await page.getByRole('alertdialog', { name: 'Success!' }).getByRole('button').click();
  await expect(page.getByText('Referral ID 1001')).toBeVisible();
  expect(platform.world.outbox).toMatchObject([{ to: 'rosa@example.com' }]);
  await agency.tap('Fill in form');
  await expect(agency.field('Referral First Name')).toHaveValue('');
});

test('codes on a candidate’s screen can be read: the link for friends, and the access pass', async ({
  page,
  platform,
}) => {
  const agency = new AgencyScreens(page);
  const shell = new Shell(page);
  await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
  // At a crowded door the network may be slow: the code needs none.
  platform.disturb.silent = /accesspassmessage/;
  await shell.choose('Access Pass');
  await expect(page.getByText('Event Details')).toBeVisible();
  expect(await agency.scan()).toMatch(/^https:\/\/[\w.]+\/admin\/1001$/);

  await shell.choose('Quick Links', 'Refer a Friend');
  await expect(page.getByText('Referral ID 1001')).toBeVisible();
  await checkAccessibility(page);
  const link = new URL((await agency.scan()) ?? '');
  await shell.logOut();
  await expect(page).toHaveURL(/\/home$/);
  await page.goto(link.pathname + link.search);
  await expect(page).toHaveURL(/register/);
});

test('a per-diem nurse hears of matching shifts once a week; who isn’t one has no such choice', async ({
  page,
}) => {
  const shell = new Shell(page);
  const agency = new AgencyScreens(page);
  await (await LoginScreen.open(page)).signIn('perdiem@carrowmede.test');
  await shell.choose('Preferences', 'Notifications');
  await page.getByRole('switch', { name: 'Matching Shifts' }).click();
  const often = page.getByRole('radiogroup', { name: /matching shifts/ });
  await expect(often.getByRole('radio', { name: 'Daily' })).toBeChecked();
  await often.getByRole('radio', { name: 'Weekly' }).click();
  // A tap on "Log Out" gives up nothing that isn't saved.
  await shell.logOut();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Stay' }).click();
  await checkAccessibility(page);
  // The search that is saved along is slow to come: who stops waiting has changed nothing.
  const answer = await hold(page, /\/api\//);
  await agency.tap('Save');
  await page.getByRole('button', { name: 'Cancel' }).click();
  answer();
  await expect(page.getByText('Not saved. Please try again.')).toBeVisible();
  await agency.tap('Save');
  await page.getByRole('alertdialog', { name: 'Success' }).getByRole('button').click();
  await expect(page).toHaveURL(/dashboard/);
  await shell.choose('Preferences', 'Notifications');
  await expect(often.getByRole('radio', { name: 'Weekly' })).toBeChecked();

  await shell.logOut();
  await expect(page).toHaveURL(/\/home$/);
  await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
  await shell.choose('Preferences', 'Notifications');
  await expect(page.getByRole('switch', { name: 'Matching Jobs' })).toBeVisible();
  await expect(page.getByText('Matching Shifts')).toBeHidden();
});
