/*
 * Walks through what happens to a session when a person signs in or out, a token runs out, or the
 * phone or a service fails. The tests play a phone or use the plain browser, and set up the
 * trouble through the answers of the phone's plugins or through the platform's disturb. Order
 * matters throughout: a refusal or a silence is set before the step that should meet it. Changes
 * that the app makes in its own time are polled for.
 */
import { samplePassword } from '../sandbox/data/candidates.ts';
import { playPhone } from './phone.ts';
import { JobSearch } from './screens/job-search.ts';
import { LoginScreen, signInOnPhone } from './screens/login.ts';
import { ScheduleScreen } from './screens/schedule.ts';
import { Shell } from './screens/shell.ts';
import { checkAccessibility, expect, settle, test } from './walk.ts';

test('the next person on a device finds nothing of the former one', async ({ page, platform }) => {
  // Gives the test three times the usual time limit.
  test.slow();
  const phone = await playPhone(page, { platform: 'ios' });
  // Stands for something the former person downloaded. The check on the number of files further
  // down expects it to be gone.
  phone.files.set('downloadedFiles/contract.pdf', 'of Maya');
  const maya = platform.world.candidateNamed('travel@carrowmede.test');
  const offerings = [{ value: 'NURSING', label: 'Nursing' }];
  if (maya) {
    // The preference is what must not pass to the next person. It first has to turn up on the
    // phone as "Nursing", and is then looked for in what the second sign-in sends.
    maya.preference = { searchRequest: JSON.stringify({ offerings }), schedulerJson: '{}' };
    // The opposite of what the next person's request must hold, so a value carried over would
    // show.
    maya.notify = false;
  }
  const shell = new Shell(page);
  const records: string[] = [];
  // Listens from before the sign-in, so that the replies about this candidate are noted from the
  // first one on. They are looked up in the browser's cache at the end.
  page.on('request', (request) => {
    if (/\/candidates\/\d/.test(request.url())) records.push(request.url());
  });
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await login.fingerprintOffer.getByRole('button', { name: 'Not Now' }).click();
  // Pages that were left stay in the document: none may hold what was typed there.
  const typed = () =>
    page
      .locator('input')
      .evaluateAll((inputs) => inputs.map((each) => (each as HTMLInputElement).value));
  // On a list this compares whole values, so it fails while any input holds exactly the password.
  await expect.poll(typed).not.toContain(samplePassword);
  // Shows that the preference did reach the phone. Without this, its absence later would prove
  // nothing.
  expect(phone.preferences.get('localJobPref')).toContain('Nursing');
  await phone.emit('PushNotifications.pushNotificationReceived', {
    data: { title: 'Maya’s offer', body: 'Please sign.', category: 'SUBMITTALS' },
  });
  const message = page.getByText('Maya’s offer');
  await expect(message).toBeVisible();

  // The platform ends the session while the message is open.
  platform.expectErrors(/^401 /);
  // Has to be set before the app resumes, so that the request made on resuming is the one refused.
  platform.disturb.refuseNext(/badgecount/, 401, 'invalid_token');
  await phone.emit('App.resume');
  await expect(page).toHaveURL(/\/home$/);
  await expect(message).toHaveCount(0);
  await expect(page.locator('app-user')).toHaveCount(0);
  await expect.poll(() => phone.files.size).toBe(0);
  // A start that finds the clearing unfinished ends it, and begins on the home screen.
  await expect.poll(() => phone.preferences.has('userInfo')).toBe(false);
  // With no addresses noted, the cache check below would pass without having looked at anything.
  expect(records).not.toEqual([]);
  // A lookup that finds nothing in the cache is reported by the browser as an error, and here that
  // is the wanted outcome.
  platform.expectErrors(/ERR_CACHE_MISS/);
  expect(await page.evaluate(findInCache, records)).toEqual([]);

  await page.goto('/login');
  await login.signIn('new@carrowmede.test');
  await expect(shell.tabs).toBeVisible();
  // Skips the first such request, which belongs to the former person, and takes the second. If
  // there is none, the next check fails.
  const [, taken] = platform.requests.filter(({ path }) => path.endsWith('/users/user/info'));
  expect(taken?.body).toMatchObject({ preference: { notify: true } });
  expect(JSON.stringify(taken?.body)).not.toContain('Nursing');
});

test('who has just signed in stays so when the phone ends the app at once', async ({ page }) => {
  let refusals = 0;
  const answers = {
    'NativeBiometric.isAvailable': { isAvailable: false },
    'SecureStorage.internalGetItem': ({ prefixedKey }: { readonly prefixedKey: string }) => {
      // The answer uses the phone that is declared further down, so it must not be called before
      // playPhone has returned.
      const data = phone.keychain.get(prefixedKey) ?? null;
      // Counts down with each read: from 6, six reads throw and the seventh is answered. An entry
      // that reads "unreadable" throws however often it is asked for.
      if (refusals-- > 0 || data === 'unreadable') throw new Error('osError');
      return { data };
    },
  };
  const phone = await playPhone(page, { platform: 'android', answers });
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await page.waitForURL(/\/user\//);
  // A phone that is busy with its own start may refuse to read the keychain at first.
  refusals = 6;
  // Loading the address anew plays the restart. The keychain lives in the test, so it outlasts the
  // page.
  await page.goto('/');
  await expect(page).toHaveURL(/\/user\/dashboard$/);

  // What it can never read again is asked about once.
  phone.keychain.set('capacitor-storage_untoldSignOut', 'unreadable');
  // The first start with this entry asks for a new sign-in. The start after that sign-in must
  // reach the dashboard without asking again.
  await page.goto('/');
  await page.getByRole('button', { name: 'Log in again' }).click();
  await login.signIn('travel@carrowmede.test');
  await page.waitForURL(/\/user\//);
  await page.goto('/');
  await expect(page).toHaveURL(/\/user\/dashboard$/);
});

test('a phone that keeps its keychain closed signs nobody out', async ({ page }) => {
  test.slow();
  let isLocked = false;
  let refusals = 0;
  const answers = {
    'NativeBiometric.isAvailable': { isAvailable: false },
    'PushNotifications.requestPermissions': { receive: 'denied' },
    // An iPhone answers as if there were nothing. Only who writes hears that it can't.
    'SecureStorage.internalGetItem': ({ prefixedKey }: { readonly prefixedKey: string }) => ({
      data: isLocked ? null : (phone.keychain.get(prefixedKey) ?? null),
    }),
    'SecureStorage.internalSetItem': (entry: Readonly<Record<'prefixedKey' | 'data', string>>) => {
      // While the keychain is locked the count isn't touched, because the first condition already
      // decides.
      if (isLocked || refusals-- > 0) throw new Error('osError');
      phone.keychain.set(entry.prefixedKey, entry.data);
    },
  };
  const phone = await playPhone(page, { platform: 'ios', answers });
  const login = await LoginScreen.open(page);
  // The app has to be up before the refusals are set, or writes made during its start could use
  // them up.
  await login.email.waitFor();
  // Three writes throw and the fourth is kept, so the tokens arrive only if the app tries again.
  refusals = 3;
  await login.signIn('travel@carrowmede.test');
  // A busy phone may not take the tokens at first.
  await expect.poll(() => phone.keychain.has('capacitor-storage_ACCESS_TOKEN')).toBe(true);
  await page.waitForURL(/\/user\//);

  isLocked = true;
  await page.goto('/');
  const logInAgain = page.getByRole('button', { name: 'Log in again' });
  await logInAgain.waitFor();
  // Nothing is tapped here: the start that is waiting must find the tokens by itself once the
  // keychain opens.
  isLocked = false;
  await expect(page).toHaveURL(/\/user\/dashboard$/);

  isLocked = true;
  await page.goto('/');
  // This time the person chooses to log in again while the keychain is still locked, and then what
  // is known of the user is cleared.
  await logInAgain.click();
  await expect(login.email).toBeVisible();
  await expect.poll(() => phone.preferences.has('userInfo')).toBe(false);
});

test('a sign-out without a network leads out of the file, and is told later', async ({
  page,
  platform,
}) => {
  test.slow();
  const phone = await signInOnPhone(page, 'travel@carrowmede.test');
  const shell = new Shell(page);
  const device = platform.world.device('walk-phone');
  // The platform must know who uses the device before the network goes, or there would be nothing
  // to take back later.
  await expect.poll(() => device.candidateId).toBeDefined();

  const network = (connected: boolean) =>
    phone.emit('Network.networkStatusChange', { connected, connectionType: 'wifi' });
  await network(false);
  await page.getByRole('button', { name: 'Okay' }).click();
  await shell.logOut();
  await expect(page).toHaveURL(/\/home$/);
  // Checked after the home screen shows: the person is out on the phone, while the platform still
  // holds the link.
  expect(device.candidateId).toBeDefined();
  await network(true);
  await expect.poll(() => device.candidateId).toBeUndefined();
});

test('a password that the fingerprint no longer stands for is tried once', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/oauth2\/token/);
  const phone = await playPhone(page, { platform: 'ios' });
  const user = 'travel@carrowmede.test';
  // Stored before the page opens, so that the start finds an old password behind the fingerprint.
  phone.keychain.set('candidate-orvia', JSON.stringify({ user, credentials: 'Former1234' }));
  const login = await LoginScreen.open(page);
  // The entry's removal shows that the refused password won't be tried on the next start.
  await expect.poll(() => phone.keychain.has('candidate-orvia')).toBe(false);
  await login.signIn(user);
  await login.fingerprintOffer.getByRole('button', { name: 'Yes' }).click();
  // Accepting the offer stores the password that has just worked in the place of the old one.
  await expect.poll(() => phone.keychain.get('candidate-orvia')).toContain(samplePassword);
});

test('two tabs that renew the session at once both stay signed in', async ({
  context,
  page,
  platform,
}) => {
  platform.expectErrors(/^401 /);
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await expect(page).toHaveURL(/dashboard/);
  // A second page of the same context shares cookies and local storage with the first, as two tabs
  // of one browser do.
  const tabs = [page, await context.newPage()];
  for (const tab of tabs) await JobSearch.open(tab, '/user/job');
  // Both tabs are loaded by now, so each of them meets the expired token with its next request.
  platform.world.expireTokens();
  // Started together, so that the two renewals can overlap. One after the other, the second tab
  // might find the session already renewed.
  await Promise.all(tabs.map((tab) => new JobSearch(tab).choose('Local')));
  for (const tab of tabs) {
    await expect(new JobSearch(tab).jobs.first()).toBeVisible();
    await expect(tab).toHaveURL(/\/user\/job/);
  }
});

test('a start goes on with what the device knows, and a first one lets the person try again', async ({
  page,
  platform,
}) => {
  const shell = new Shell(page);
  platform.disturb.silent = /organizations\//;
  await page.goto('/');
  const tryAgain = page.getByRole('button', { name: 'Try again' });
  await expect(tryAgain).toBeVisible();
  await checkAccessibility(page);
  // Lifted before the tap, so that the second try can get through.
  platform.disturb.silent = undefined;
  await tryAgain.click();
  await expect(page).toHaveURL(/\/home$/);
  await shell.openMenu();

  // The same silence as at first, but this device has started once. The menu must open without a
  // second try.
  platform.disturb.silent = /organizations\//;
  await page.reload();
  await shell.openMenu();
});

test('who stops waiting for a sign-in isn’t signed in by a late answer, and can try again', async ({
  page,
  platform,
}) => {
  const login = await LoginScreen.open(page);
  // Stops the sign-in at two points: while it waits for the token, and while it waits for the
  // user's data.
  for (const silent of [/oauth2\/token/, /user\/info/]) {
    platform.disturb.silent = silent;
    await login.signIn('travel@carrowmede.test');
    await page.getByRole('button', { name: 'Cancel' }).click();
    await expect(page.getByText('Loading...')).toBeHidden();
  }
  platform.disturb.silent = undefined;
  // A fresh start that stays on the login page shows that neither broken-off attempt left a
  // session behind.
  await page.reload();
  await expect(page).toHaveURL(/\/login$/);
  await login.signIn('travel@carrowmede.test');
  await expect(page).toHaveURL(/dashboard/);
});

test('one service that is down leaves the others alone', async ({ page, platform }) => {
  platform.expectErrors(/503/);
  const login = await LoginScreen.open(page);
  await login.signIn('perdiem@carrowmede.test');
  const shell = new Shell(page);
  await expect(shell.tabs).toBeVisible();
  platform.disturb.refuseNext(/candidatepaypackage/, 503);
  await shell.choose('Preferences', 'Pay Package');
  await expect(page.getByText('Refused.')).toBeVisible();
  // One refused service must not be taken for a downtime of the whole platform.
  await expect(shell.maintenance).toHaveCount(0);
  // It tells who works per diem. The shifts come from another one.
  await page.route(/employmentPref/, (route) => route.fulfill({ status: 503 }));
  await shell.openTab('Per Diem');
  await settle(page);
  // Finding the day may turn the calendar to the next month, so the locator is awaited before it
  // is checked.
  await expect(await new ScheduleScreen(page).day(1)).toHaveAccessibleName(/offer to sign/);
});

/** Runs in the page: what the browser still has of these replies, without asking the platform. */
async function findInCache(addresses: readonly string[]): Promise<string[]> {
  // The function is sent to the page as text, so it can use only its argument and what the browser
  // offers. The cache mode "only-if-cached" is allowed only together with "same-origin". A miss
  // rejects, which the second handler turns into an empty list.
  const find = (address: string) =>
    fetch(address, { cache: 'only-if-cached', mode: 'same-origin' }).then(
      ({ ok }) => (ok ? [address] : []),
      () => [],
    );
  // Each address gives a list of one or none, and flattening leaves those still cached: [[],
  // ["b"]] becomes ["b"].
  return (await Promise.all(addresses.map(find))).flat();
}
