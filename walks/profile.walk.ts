import { day, daysFromNow } from '../sandbox/data/dates.ts';
import { playPhone } from './phone.ts';
import { choose } from './screens/choose.ts';
import { LoginScreen } from './screens/login.ts';
import { ProfileScreen } from './screens/profile.ts';
import { Shell } from './screens/shell.ts';
import { checkAccessibility, expect, loseAnswer, settle, test } from './walk.ts';

test('a profile grows to its end: a resume, the application, and a document of the signature service', async ({
  context,
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/POST .*(aoe|signed)/);
  // Before the app starts: a clock that comes later can't stop the timers that run by then.
  await page.clock.install();
  const profile = await ProfileScreen.open(page, 'perdiem');
  await expect(profile.progress).toContainText('60% Complete');
  const resume = profile.section('Resume / CV');
  const signing = profile.section('Complete & Sign');
  await expect(profile.mark(resume, 'To do')).toBeVisible();
  await expect(profile.mark(signing, 'To do')).toBeVisible();
  await checkAccessibility(page);

  await resume.click();
  await profile.upload({ name: 'Jonah Ellis RN.pdf', content: '' });
  await expect(page.getByText('“Jonah Ellis RN.pdf” can’t be read.')).toBeVisible();
  await profile.upload({ name: 'Jonah Ellis RN.pdf', content: '%PDF-1.4' });
  await expect(profile.resume.getByRole('button', { name: 'Jonah Ellis RN.pdf' })).toBeVisible();
  await expect(profile.progress).toContainText('80% Complete');
  await checkAccessibility(page);
  await profile.back();
  await expect(profile.mark(resume, 'Complete')).toBeVisible();
  await new Shell(page).openTab('Home');
  await expect(page.getByText('Up Next: Complete & Sign')).toBeVisible();
  await page.goBack();

  await signing.click();
  await checkAccessibility(page);
  const sign = profile.signing.getByRole('button', { name: 'Sign Application' });
  await sign.click();
  const save = profile.application.getByRole('button', { name: 'Save' });
  // Who has said no can still say yes. The no arrives, the answer doesn't.
  await profile.application.getByLabel('No', { exact: true }).check();
  await page.route(/\/aoe(\?|$)/, loseAnswer, { times: 1 });
  await save.click();
  await expect(page.getByText('Your answer has been saved.')).toBeVisible();
  await profile.answer('Ok');
  await sign.click();
  await expect(profile.application.getByLabel('No', { exact: true })).toBeChecked();
  await profile.application.getByLabel('Yes').check();
  await profile.application.getByLabel('Your Initials').fill('je');
  await expect(save).toBeDisabled();
  await profile.application.getByLabel('Your Full Name').fill('jonah Ellis');
  await checkAccessibility(page);
  // Midnight passes before it is signed.
  await page.clock.setSystemTime(daysFromNow(1, 1));
  await page.locator('html').dispatchEvent('visibilitychange');
  await save.click();
  await profile.answer('Ok');
  await expect(profile.mark(profile.card('Sign Application'), 'Complete')).toBeVisible();
  await expect(profile.progress).toContainText('90% Complete');
  const [, jonah] = platform.world.candidates;
  expect(jonah?.profileFile.application).toMatchObject({
    candidateInitial: 'JE',
    candidateFullName: 'Jonah Ellis',
    completionDate: day(1),
  });

  // The agency puts a new one in its place while the list lies open.
  const better = { id: 'better', label: 'Employee Handbook', sent: day(0) };
  Object.assign(jonah?.profileFile ?? {}, { documents: [better] });
  const handbook = profile.card('Employee Handbook').getByRole('button');
  // The former one isn't signed while the platform can't say.
  await settle(page);
  platform.expectErrors(/^502 .*sertifiCredentials/);
  platform.disturb.refuseNext(/sertifiCredentials/, 502);
  await handbook.click();
  await expect(page.getByText('Refused.')).toBeVisible();
  const opened = context.waitForEvent('page');
  await handbook.click();
  const document = await opened;
  await document.waitForURL(/better/);
  await document.getByRole('button', { name: 'Sign' }).click();
  await document.getByText('You can close this window.').waitFor();
  // Back from another window, a phone may have no network for a moment.
  await page.route(/\/signed(\?|$)/, loseAnswer, { times: 1 });
  await document.close();
  await expect(profile.progress).toContainText('100% Complete');
  await profile.back();
  await expect(profile.mark(signing, 'Complete')).toBeVisible();
  // The agency is told once.
  expect(platform.count(/POST .*profile\/completed/)).toBe(1);
});

test('a newcomer names a state, answers its questions, and finds the answers again', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/disclaimer/);
  const profile = await ProfileScreen.open(page, 'new');
  await profile.section('Complete & Sign').click();
  const open = profile.signing.getByRole('button', { name: 'View/Edit Disclaimer' });
  // Nothing is known of a newcomer, not even that there is nothing.
  await page.route(/employmentPref/, (route) => route.fulfill({ status: 204 }), { times: 1 });
  await open.click();
  const form = profile.disclaimer;
  await expect(form.getByRole('button', { name: 'View Disclaimer' })).toBeDisabled();
  await choose(form.getByLabel('Select State for Disclaimer'), 'Texas');
  await form.getByRole('button', { name: 'View Disclaimer' }).click();

  await expect(form.getByText('Texas Employee Misconduct Registry')).toBeVisible();
  await expect(form.getByText('California')).toHaveCount(0);
  await checkAccessibility(page);
  const save = form.getByRole('button', { name: 'Save' });
  const explanations = form.getByLabel('Explanation');
  await expect(explanations).toHaveCount(1);
  await explanations.fill('None yet.');
  const registry = form.getByRole('radiogroup', { name: /Misconduct Registry/ });
  await registry.getByLabel('Yes').check();
  await explanations.nth(1).fill('A mistake, which is being mended.');
  await choose(form.getByLabel('How did you hear about us?'), 'A job board');
  await form.getByLabel('How many years').fill('2');
  await form.getByLabel('Which languages').fill('English');
  await choose(form.getByLabel('In which states'), ['Texas', 'Ohio']);
  await expect(save).toBeDisabled();
  // What is missing leads there.
  await form.getByRole('button', { name: 'One answer missing' }).click();
  await page.keyboard.type('priya Nair');
  // A phone may end the app before it is signed, but not between two letters.
  const kept = () => page.evaluate(() => JSON.stringify(localStorage));
  await expect.poll(kept).toContain('Priya Nair');
  await page.reload();
  await choose(form.getByLabel('Select State for Disclaimer'), 'Texas');
  await form.getByRole('button', { name: 'View Disclaimer' }).click();
  await expect(page.getByText('You entered this earlier.')).toBeVisible();
  await expect(explanations.nth(1)).toHaveValue('A mistake, which is being mended.');

  // A refusal keeps all of it, and so does who thinks again about leaving.
  platform.disturb.refuseNext(/disclaimeranswers\/create/, 500, 'busy', 'Please try again soon.');
  await save.click();
  await expect(form.getByText('Please try again soon.')).toBeVisible();
  await form.getByRole('button', { name: 'Cancel' }).click();
  await profile.answer('Stay');
  await page.route(/disclaimeranswers\/create/, loseAnswer, { times: 1 });
  // Sent is sent, whatever becomes of the document.
  platform.disturb.refuseNext(/disclaimerdoc/, 500);
  await save.click();
  await profile.answer('Ok');
  await expect(profile.mark(profile.card('Disclaimer'), 'Complete')).toBeVisible();

  await open.click();
  await expect(form.getByLabel('Candidate Digital Signature')).toHaveValue('Priya Nair');
  await expect(registry.getByLabel('Yes')).toBeChecked();
  await expect(explanations.nth(1)).toHaveValue('A mistake, which is being mended.');
  await expect(form.getByLabel('In which states')).toHaveText('Ohio, Texas');
  await save.click();
  await profile.answer('Ok');
  await expect(profile.signing).toBeVisible();
  expect(platform.count(/disclaimeranswers\/(create|update)/)).toBe(4);
});

test('without the percentage the sections stay open; an upload can be given up, or is refused', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/resume\/upload/);
  platform.disturb.silent = /calculatepercentage/;
  const profile = await ProfileScreen.open(page, 'new');
  await expect(profile.progress).toContainText('Not available right now');
  await profile.section('Resume / CV').click();

  await expect(profile.resume).toBeVisible();

  // Nothing is answered any more: a resume can be sent all the same, and giving up has to do without.
  platform.disturb.silent = /resume\/upload|v3\/candidates\/\d+\/profile/;
  await page.reload();
  await profile.upload({ name: 'Old.pdf', content: '%PDF-1.4' });
  await expect(profile.resume.getByRole('progressbar')).toBeVisible();
  // Who looks elsewhere meanwhile finds it still running.
  await profile.back();
  await profile.section('Resume / CV').click();
  await profile.resume.getByRole('button', { name: 'Cancel' }).click();
  await expect(profile.resume.getByText('Old.pdf')).toHaveCount(0);
  await expect(profile.progress).toContainText('0% Complete');

  platform.disturb.silent = undefined;
  platform.disturb.refuseNext(/resume\/upload/, 415, 'unreadable', 'This file holds no text.');
  await profile.upload({ name: 'New.pdf', content: '%PDF-1.4' });
  await expect(page.getByText('This file holds no text.')).toBeVisible();

  // Who came by a link can leave the form before it is there.
  platform.disturb.silent = /calculatepercentage/;
  await page.goto('/user/candidate-profile/personalInformation');
  await new Shell(page).openTab('Home');
  await expect(page).toHaveURL(/dashboard/);
});

test('on a phone the camera takes the resume, and the way back asks first, however often', async ({
  page,
  platform,
}) => {
  test.slow();
  const answers = {
    'DocumentScanner.scanDocument': { status: 'success', scannedImages: ['/assets/male.jpg'] },
  };
  const phone = await playPhone(page, { platform: 'android', answers });
  const login = await LoginScreen.open(page);
  await login.signIn('new@carrowmede.test');
  await login.fingerprintOffer.getByRole('button', { name: 'Not Now' }).click();
  await page.goto('/user/candidate-profile');
  const profile = new ProfileScreen(page);
  await profile.section('Resume / CV').click();
  await profile.resume.getByRole('button', { name: 'Upload File' }).click();
  await expect(page.getByRole('button', { name: 'Browse' })).toBeVisible();
  await page.getByRole('button', { name: 'Camera' }).click();
  await expect(
    profile.resume.getByRole('button', { name: /scan \w+ \d+, \d{4} [\d.]+ [AP]M/ }),
  ).toBeVisible();
  await phone.goBack();

  await profile.section('Complete & Sign').click();
  await profile.signing.getByRole('button', { name: 'Sign Application' }).click();
  await profile.application.getByLabel('Yes').check();
  for (const answer of ['Stay', 'Stay', 'Leave']) {
    await expect(page).toHaveURL(/\/sign$/);
    await phone.goBack();
    await profile.answer(answer);
  }
  await expect(profile.signing).toBeVisible();
  await phone.goBack();
  await expect(profile.section('Complete & Sign')).toBeVisible();
  expect(platform.count(/POST .*aoe/)).toBe(0);
});
