import { playPhone } from './phone.ts';
import { LoginScreen } from './screens/login.ts';
import { Shell } from './screens/shell.ts';
import { expect, test } from './walk.ts';

test('the back button closes what lies on top, leads to the start and then leaves the app', async ({
  page,
}) => {
  test.slow();
  const phone = await playPhone(page, { platform: 'android' });
  phone.preferences.set('hasViewedTutorial', '1.0.0');
  const shell = new Shell(page);
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await expect(login.fingerprintOffer).toBeVisible();
  await phone.goBack();
  await expect(login.fingerprintOffer).toBeVisible();
  await login.fingerprintOffer.getByRole('button', { name: 'Not Now' }).click();

  await shell.openTab('Jobs');
  await expect(page).toHaveURL(/\/user\/job/);
  await shell.openMenu();
  await phone.goBack();
  await expect(shell.menu).toBeHidden();
  await expect(page).toHaveURL(/\/user\/job/);
  await phone.goBack();
  await expect(page).toHaveURL(/\/user\/dashboard$/);
  expect(phone.minimized).toBe(false);
  await phone.goBack();
  await expect.poll(() => phone.minimized).toBe(true);
});

test('a fingerprint sign-in that the phone has made void is offered anew', async ({ page }) => {
  test.slow();
  const answers = {
    'NativeBiometric.getSecureData': () => {
      throw new Error('21');
    },
  };
  const phone = await playPhone(page, { platform: 'android', answers });
  phone.keychain.set('candidate-orvia', 'of another fingerprint');
  const login = await LoginScreen.open(page);
  await expect.poll(() => phone.keychain.has('candidate-orvia')).toBe(false);
  await login.signIn('travel@carrowmede.test');
  await expect(login.fingerprintOffer).toBeVisible();
});

test('a first start without a network goes on as soon as there is one', async ({
  context,
  page,
  platform,
}) => {
  platform.expectErrors(/ERR_INTERNET_DISCONNECTED/);
  await context.route(/\/api\//, (route) => route.abort('internetdisconnected'));
  const phone = await playPhone(page, { platform: 'android' });
  await page.goto('/');
  await page.getByRole('button', { name: 'Okay' }).click();

  await context.unroute(/\/api\//);
  const restart = page.waitForEvent('load');
  await phone.emit('Network.networkStatusChange', { connected: true, connectionType: 'wifi' });
  await restart;
  await new Shell(page).openMenu();
  await expect.poll(() => phone.preferences.has('org')).toBe(true);
});
