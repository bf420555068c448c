import { samplePassword } from '../sandbox/data/candidates.ts';
import { playPhone } from './phone.ts';
import { LoginScreen } from './screens/login.ts';
import { Shell } from './screens/shell.ts';
import { expect, test } from './walk.ts';

test('the next person on a device finds nothing of the former one', async ({ page, platform }) => {
  test.slow();
  const phone = await playPhone(page, { platform: 'ios' });
  phone.preferences.set('hasViewedTutorial', '1.0.0');
  phone.files.set('downloadedFiles/contract.pdf', 'of Maya');
  const maya = platform.world.candidateNamed('travel@carrowmede.test');
  const offerings = [{ value: 'NURSING', label: 'Nursing' }];
  if (maya) {
    maya.preference = { searchRequest: JSON.stringify({ offerings }), schedulerJson: '{}' };
    maya.notify = false;
  }
  const shell = new Shell(page);
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await login.fingerprintOffer.getByRole('button', { name: 'Not Now' }).click();
  // Pages that were left stay in the document: none may hold what was typed there.
  const typed = () =>
    page
      .locator('input')
      .evaluateAll((inputs) => inputs.map((each) => (each as HTMLInputElement).value));
  await expect.poll(typed).not.toContain(samplePassword);
  expect(phone.preferences.get('localJobPref')).toContain('Nursing');
  await phone.emit('PushNotifications.pushNotificationReceived', {
    data: { title: 'Maya’s offer', body: 'Please sign.', category: 'SUBMITTALS' },
  });
  const message = page.getByText('Maya’s offer');
  await expect(message).toBeVisible();

  // The platform ends the session while the message is open.
  platform.expectErrors(/^401 /);
  platform.disturb.refuseNext(/badgecount/, 401, 'invalid_token');
  await phone.emit('App.resume');
  await expect(page).toHaveURL(/\/home$/);
  await expect(message).toHaveCount(0);
  await expect(page.locator('app-user')).toHaveCount(0);
  await expect.poll(() => phone.files.size).toBe(0);

  await page.goto('/login');
  await login.signIn('new@carrowmede.test');
  await expect(shell.tabs).toBeVisible();
  const [, taken] = platform.requests.filter(({ path }) => path.endsWith('/users/user/info'));
  expect(taken?.body).toMatchObject({ preference: { notify: true } });
  expect(JSON.stringify(taken?.body)).not.toContain('Nursing');
});
