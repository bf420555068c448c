import { playPhone } from './phone.ts';
import { expect, test } from './walk.ts';

test('an old version of the app leads to its store', async ({ page, context, platform }) => {
  const store = 'https://play.google.com/store/apps/details?id=com.carrowmede.app&hl=en';
  await context.route(store, (route) => route.fulfill({ body: 'The store' }));
  const { configuration } = platform.world.agency;
  Object.assign(configuration, { currentAndroidVersion: '1.10' });
  const info = { id: 'com.carrowmede.app', name: 'Carrowmede', version: '1.9.3', build: '1' };
  const phone = await playPhone(page, { platform: 'android', answers: { 'App.getInfo': info } });
  const alert = page.getByRole('alertdialog').filter({ hasText: 'an older version of our app' });

  await page.goto('/');
  await alert.getByRole('button', { name: 'Update later' }).click();
  await expect(alert).toHaveCount(0);

  Object.assign(configuration, { hideUpdateButton: true });
  await phone.emit('App.resume');
  await expect(alert.getByRole('button')).toHaveText(['OK']);
  await phone.emit('App.resume');
  await expect(alert).toHaveCount(1);
  await alert.getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL(store);
});
