import { chooseDays } from './screens/calendar.ts';
import { FormScreen } from './screens/form.ts';
import { QuickApplyScreen } from './screens/quick-apply.ts';
import { Shell } from './screens/shell.ts';
import { checkAccessibility, endApp, expect, loseAnswer, test, withdraw } from './walk.ts';

test('a nurse completes the steps to a quick application, and finds them done after a reload', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/applications\/preferences|\/profile/);
  const jonah = platform.world.candidateNamed('perdiem@carrowmede.test');
  // One has been taken back, and the other is an old record without a number to call.
  const [alma] = jonah?.references ?? [];
  if (jonah && alma) jonah.references = [{ ...alma, referencePhone: null }];
  const quickApply = await QuickApplyScreen.open(page, 'perdiem');
  await quickApply.expectDone({
    ...{ Resume: false, References: false, 'Skill Checklist': true },
    'Application Details': false,
  });
  await checkAccessibility(page);

  await quickApply.upload('Jonah Ellis RN.pdf');
  await expect(page.getByRole('button', { name: 'Jonah Ellis RN.pdf' })).toBeVisible();

  await quickApply.tap('Add Reference');
  const { reference, answers } = quickApply;
  await expect(reference.form.getByText('Please provide a minimum of 2')).toBeVisible();
  await reference.text('First Name').fill('omar');
  await reference.text('Last Name').fill('Haddad');
  await reference.text('Job Title').fill('Unit Manager');
  await reference.text('Phone Number').fill('5125550199');
  await reference.text('Facility Name').fill('Lakeside General Hospital');
  await checkAccessibility(page);
  await endApp(page);
  await page.goto('/user/profile');
  await quickApply.tap('Add Reference');
  await expect(reference.text('Facility Name')).toHaveValue('Lakeside General Hospital');
  await reference.form.getByRole('button', { name: 'Add' }).click();
  await quickApply.confirm();
  await expect(page.getByText('Omar Haddad')).toBeVisible();
  await expect(page.getByText('(512) 555-0199')).toBeVisible();

  await quickApply.tap('Edit');
  await expect(answers.save).toBeDisabled();
  await answers.choice('Start Date Request').click();
  await chooseDays(page, '15');
  await answers.form.getByLabel('Evening').check();
  await answers.choice('Time Off Requests').click();
  await chooseDays(page, '20', '18');
  await expect(answers.form.getByLabel('None')).not.toBeChecked();
  await answers.text('Special Requests').fill('No nights, please.');
  await checkAccessibility(page);
  platform.disturb.refuseNext(/PUT .*applications\/preferences/, 500, 'error', 'Try again soon.');
  await answers.save.click();
  await expect(page.getByText('Try again soon.')).toBeVisible();
  // Nothing is lost, neither by the refusal nor by the way back.
  await page.goBack();
  await page.getByRole('button', { name: 'Stay' }).click();
  await expect(answers.text('Special Requests')).toHaveValue('No nights, please.');
  await answers.save.click();

  const done = { Resume: true, References: true, 'Application Details': true };
  await quickApply.expectDone(done);
  expect(jonah?.applicationDetails?.timeOffRequests).toEqual([
    expect.stringMatching(/^\d{4}-\d\d-18$/),
    expect.stringMatching(/^\d{4}-\d\d-20$/),
  ]);
  await page.reload();
  await quickApply.expectDone(done);
  await expect(quickApply.step('Application Details')).toContainText('Evening');

  // What is gone doesn't stand there any longer, even when nobody knows what is left.
  platform.disturb.refuseNext(/GET .*\/profile$/, 500);
  await quickApply.delete('Omar Haddad');
  await expect(page.getByText('Your profile didn’t load')).toBeVisible();
  await expect(page.getByText('Omar Haddad')).toBeHidden();
  await quickApply.tap('Try again');
  await quickApply.expectDone({ References: false });
});

test('who moves to another state chooses a city there, and the new name is known everywhere', async ({
  page,
  platform,
}) => {
  test.slow();
  const quickApply = await QuickApplyScreen.open(page, 'new');
  await quickApply.expectDone({ Resume: false });
  await page.goto('/user/profile/profile-info');
  const info = new FormScreen(page, 'app-personal-info');
  await expect(info.save).toBeDisabled();
  await info.text('Legal Last Name').fill('nair-Okafor');
  await info.text('Date of Birth').fill('05311990');
  await info.choose('State', 'Texas');
  await info.choose('City', 'Katy-77493', { search: 'katy' });
  await info.choose('State', 'Ohio');
  await expect(info.choice('City')).toHaveText('Choose');
  await expect(info.choice('Zip')).toHaveText('Choose');
  await info.choice('City').click();
  const sheet = page.locator('app-place-sheet');
  await sheet.getByRole('option').first().click();
  await sheet.getByRole('button', { name: 'Save' }).click();
  await checkAccessibility(page);
  await info.save.click();
  await quickApply.confirm();
  await expect(page).toHaveURL(/\/user\/profile$/);
  const stored = platform.world.candidateNamed('new@carrowmede.test')?.generalInformation;
  expect(stored?.candidateContactDetails?.dob).toBe('1990-05-31');

  await new Shell(page).choose('Contact Us');
  await expect(page.locator('app-contactus').getByLabel('Last Name')).toHaveValue('Nair-Okafor');
});

test('years of work are kept as they are told, and a choice has to be made where there is none', async ({
  page,
  platform,
}) => {
  await QuickApplyScreen.open(page, 'travel');
  await expect(page).toHaveURL(/\/user\/profile$/);
  await page.goto('/user/profile/employment');
  const employment = new FormScreen(page, 'app-employment');
  await expect(employment.text('Months')).toHaveValue('4');
  await employment.text('Months').fill('13');
  await employment.text('Years').fill('');
  await employment.text('Years').pressSequentially('7.5');
  await expect(employment.form.getByText('Months cannot exceed 12.')).toBeVisible();
  await expect(employment.save).toBeDisabled();
  await employment.text('Months').fill('10');
  await employment.choose('Current job type', 'Permanent');
  await checkAccessibility(page);
  await employment.save.click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(/\/user\/profile$/);
  const maya = platform.world.candidateNamed('travel@carrowmede.test');
  expect(maya?.quickApply.employment).toMatchObject({
    yearOfExpPrimaryProf: '7.10',
    currentJobTypeId: 'PERM',
  });
});

test('an agency with the older screens has the same records as a plain list', async ({
  page,
  platform,
}) => {
  withdraw(platform, 'DISPLAY_UPDATED_SCREENS');
  platform.expectErrors(/candidatereferences/);
  await QuickApplyScreen.open(page, 'new');
  const add = page.getByRole('button', { name: 'References (At least 2 required)' });
  await add.click();
  const { form } = new FormScreen(page, 'app-reference');
  const fields = ['First Name', 'Last Name', 'Job Title', 'Facility Name'];
  for (const name of fields) await form.getByLabel(name).fill('Ruth');
  await form.getByLabel('Phone Number').fill('5125550199');
  platform.disturb.refuseNext(/POST .*candidatereferences/, 400, 'error', 'Known already.');
  await form.getByRole('button', { name: 'Add' }).click();
  await expect(form.getByText('Known already.')).toBeInViewport();
  await form.getByRole('button', { name: 'Back' }).click();
  // Nothing has changed: without a network there would be nothing to show in its place.
  const reads = platform.count(/GET .*\/profile$/);
  await page.getByRole('alertdialog').getByRole('button', { name: 'Leave' }).click();
  await expect(form).toBeHidden();
  await expect(add).toBeVisible();
  expect(platform.count(/GET .*\/profile$/)).toBe(reads);
  await checkAccessibility(page);
});

test('Auto Submit stays off where another device has turned it off, whatever is saved here', async ({
  browser,
  page,
  platform,
}) => {
  platform.expectErrors(/applications\/preferences/);
  const maya = platform.world.candidateNamed('travel@carrowmede.test');
  if (maya) maya.quickApply.autoSubmit = true;
  const desk = await browser.newPage();
  const phone = await QuickApplyScreen.open(page, 'travel');
  await expect(page.getByText('Auto Submit: ON')).toBeVisible();
  await QuickApplyScreen.open(desk, 'travel');
  await desk.getByRole('switch', { name: 'Auto Submit' }).click();
  await expect(desk.getByText('Auto Submit: OFF')).toBeVisible();

  await phone.tap('Edit');
  await phone.answers.text('Special Requests').fill('No nights, please.');
  await page.route(/applications\/preferences/, loseAnswer, { times: 1 });
  await phone.answers.save.click();
  await expect(phone.step('Application Details')).toContainText('No nights, please.');
  await expect(page.getByText('Auto Submit: OFF')).toBeVisible();
  expect(maya?.quickApply.autoSubmit).toBe(false);
});
