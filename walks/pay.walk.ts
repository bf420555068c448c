import type { Page } from '@playwright/test';
import { payMaster } from '../sandbox/pay-details.ts';
import type { World } from '../sandbox/world.ts';
import { JobDetails } from './screens/job-details.ts';
import { JobSearch } from './screens/job-search.ts';
import { LoginScreen } from './screens/login.ts';
import { PayDetails } from './screens/pay-details.ts';
import { checkAccessibility, expect, loseAnswer, test, type WalkPlatform } from './walk.ts';

const nurse = 'travel@carrowmede.test';

/** Leaves one job: three long shifts a week, far from the candidate, with a travel allowance. */
function keepJob({ jobs }: World): World['jobs'][number] {
  const [job] = jobs.filter(
    (each) =>
      each.professionId === 1 &&
      each.jobTypeId === 'TRAVEL' &&
      each.scheduledHrsPerWeek === 36 &&
      !['TX', 'CA'].includes(each.stateCode) &&
      payMaster(each).dealSheetTravelAllowanceDTO?.id,
  );
  if (!job) throw new Error('No job fits.');
  jobs.splice(0, Infinity, job);
  return job;
}

async function openPay(page: Page, { world }: WalkPlatform): Promise<PayDetails> {
  const job = keepJob(world);
  const search = await JobSearch.open(page, '/user/job');
  const details = await JobDetails.openFrom(search, { page, job });
  await details.button('Customize Pay').click();
  const pay = new PayDetails(page);
  await expect(pay.amount('Gross Weekly Compensation:')).toHaveText(/\$/);
  return pay;
}

test('a nurse shapes the pay of a job and applies with it', async ({ page, platform }) => {
  test.slow();
  platform.expectErrors(/500 POST .*recalculate|409 POST .*dealsheet/);
  await LoginScreen.enter(page, nurse);
  const pay = await openPay(page, platform);
  await checkAccessibility(page);
  const gross = pay.amount('Gross Weekly Compensation:');
  const before = await gross.textContent();

  platform.disturb.refuseNext(/recalculate/, 500, 'error', 'Please try later.');
  await pay.housing.getByText('Company Provided').click();
  await page.getByText('Please try later.').waitFor();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(pay.button('Apply')).toBeDisabled();
  await expect(gross).toBeHidden();
  await pay.button('Try again').click();
  await expect(gross).toHaveText(/\$/);
  await expect(gross).not.toHaveText(before ?? '');

  await pay.takeBenefit('Basic medical plan');
  await pay.allowance.fill('200');
  await expect(pay.button('Apply')).toBeDisabled();
  await pay.allowance.press('Enter');
  await expect(pay.amount('Travel Allowance:')).toHaveText('$200.00');
  await pay.button('Back').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Stay' }).click();
  await pay.button('Apply').click();
  await page.getByRole('button', { name: 'Proceed' }).click();
  const details = new JobDetails(page);
  await details.submit();
  await expect(page.getByText('Your application is in!')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(details.button('Withdraw')).toBeVisible();

  const [application] = platform.world.candidateNamed(nurse)?.submittals.slice(-1) ?? [];
  const chosen = { dealSheetHousingTypeId: 'HOTEL', benefitIds: [11, 41], totalAmount: 200 };
  expect(application?.payPackage).toMatchObject(chosen);
  const { customPayPackageDTO = '{}' } = application?.answers as { customPayPackageDTO?: string };
  expect(JSON.parse(customPayPackageDTO)).toMatchObject(chosen);

  await details.button('View Pay Details').click();
  await expect(pay.allowance).toHaveValue('200.00');
  await pay.housing.getByText('Housing Stipend').click();
  await pay.button('Back').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Stay' }).click();
  platform.disturb.refuseNext(/dealsheet\/create/, 409, 'final', 'This package is final.');
  await pay.button('Save Updates').click();
  await expect(page.getByText('This package is final.')).toBeVisible();
  await pay.button('Save Updates').click();
  await expect(page.getByText('Your changes have been updated.')).toBeVisible();
  expect(application?.payPackage).toMatchObject({ dealSheetHousingTypeId: 'STIPEND' });
});

test('one more shift a week shows what it earns, and the old week needs no asking', async ({
  page,
  platform,
}) => {
  await LoginScreen.enter(page, nurse);
  const pay = await openPay(page, platform);
  await pay.button('Pay Predictor').click();
  const week = pay.amount('Estimated Weekly Compensation:', pay.predictor);
  const before = (await week.textContent()) ?? '';
  await checkAccessibility(page);

  await pay.predict('4');
  await expect(pay.amount('Overtime >40 Hours', pay.predictor)).toHaveText(/\$/);
  const dollars = (text: string | null) => Number(text?.replace(/[^\d.]/g, ''));
  expect(dollars(await week.textContent())).toBeGreaterThan(dollars(before));
  await pay.predict('3');
  await expect(week).toHaveText(before);
  expect(platform.count(/estimatepay/)).toBe(1);
});

test('every job begins with the housing and allowance that a nurse has saved', async ({
  page,
  platform,
}) => {
  await LoginScreen.enter(page, nurse);
  await page.goto('/user/preferences');
  await page.getByRole('button', { name: 'Pay Package Settings' }).click();
  const settings = page.locator('app-paydetails-setting');
  await settings.getByText('Company Provided').click();
  await settings.getByRole('textbox', { name: 'Travel Allowance' }).fill('150');
  await checkAccessibility(page);
  await settings.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(settings).toBeHidden();

  const pay = await openPay(page, platform);
  await expect(pay.housing.getByRole('radio', { name: 'Company Provided' })).toBeChecked();
  await expect(pay.allowance).toHaveValue('150.00');
});

test('the standing settings open as they are by now, and lose a benefit that has ended', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/500 GET .*candidatepaypackage/);
  const candidate = platform.world.candidateNamed(nurse);
  if (!candidate) throw new Error('There is no travel nurse.');
  await LoginScreen.enter(page, nurse);
  await page.goto('/user/preferences');
  const open = () => page.getByRole('button', { name: 'Pay Package Settings' }).click();
  platform.disturb.refuseNext(/GET .*candidatepaypackage/, 500, 'busy', 'Please try later.');
  await open();
  await expect(page.getByText('Please try later.')).toBeVisible();
  candidate.payPackage = {
    ...{ id: 51_001, candidateId: candidate.id, finalDealSheet: false, autoSubmittal: true },
    ...{ dealSheetHousingTypeId: 'HOTEL', travelAmount: 0, benefitIds: [999] },
  };
  await open();
  const settings = page.locator('app-paydetails-setting');
  await expect(settings.getByRole('radio', { name: 'Company Provided' })).toBeChecked();
  await settings.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(settings).toBeHidden();
  expect(candidate.payPackage).toMatchObject({ dealSheetHousingTypeId: 'HOTEL', benefitIds: [] });
});

test('what is saved of the standing settings leaves what another device has saved since', async ({
  page,
  platform,
  browser,
}) => {
  test.slow();
  platform.expectErrors(/ERR_/);
  const candidate = platform.world.candidateNamed(nurse);
  if (!candidate) throw new Error('There is no travel nurse.');
  candidate.payPackage = {
    ...{ id: 51_001, candidateId: candidate.id, finalDealSheet: false, autoSubmittal: true },
    ...{ dealSheetHousingTypeId: 'STIPEND', travelAmount: 0, benefitIds: [11] },
  };
  const desk = await (await browser.newContext()).newPage();
  for (const device of [page, desk]) {
    await LoginScreen.enter(device, nurse);
    await device.goto('/user/preferences');
  }
  const save = async (device: Page) => {
    await device.getByRole('button', { name: 'Save' }).click();
    await device.getByRole('button', { name: 'Ok' }).click();
    await expect(device.locator('ion-modal')).toHaveCount(0);
  };
  const turnAutoSubmit = async () => {
    await desk.getByRole('button', { name: 'Submittal Filters' }).click();
    await desk.getByRole('switch', { name: 'Automatic Submittal' }).click();
    await save(desk);
  };
  await page.getByRole('button', { name: 'Pay Package Settings' }).click();
  await page.locator('app-paydetails-setting').getByText('Company Provided').click();
  await turnAutoSubmit();
  await page.route(/candidatepaypackage\/\d+/, loseAnswer, { times: 1 });
  await save(page);
  const saved = { ...candidate.payPackage, dealSheetHousingTypeId: 'HOTEL', benefitIds: [11] };
  expect(candidate.payPackage).toEqual({ ...saved, autoSubmittal: false });
  await turnAutoSubmit();
  expect(candidate.payPackage).toEqual({ ...saved, autoSubmittal: true });
});
