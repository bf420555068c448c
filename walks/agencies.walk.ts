import { ApplicationsScreen } from './screens/applications.ts';
import { CandidateHome } from './screens/candidate-home.ts';
import { GeneralInformation } from './screens/general-information.ts';
import { LoginScreen } from './screens/login.ts';
import { NotificationsScreen } from './screens/notifications.ts';
import { ReferencesScreen } from './screens/references.ts';
import { ResumeScreen } from './screens/resume.ts';
import { expect, test } from './walk.ts';

test.describe('an agency with hardly a feature or a field, all of them required', () => {
  test.use({ agency: 'bare' });

  test('leads to nothing that it lacks, and can be answered', async ({ page, platform }) => {
    await page.goto('/per-diem/shift');
    await expect(page).toHaveURL(/home$/);
    await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
    const ways = page.getByRole('navigation', { name: 'Quick links' });
    await expect(ways.getByRole('link')).toHaveText(['Referrals', 'Job Search', 'Job Alerts']);
    for (const address of ['/user/timesheet', '/user/access-pass']) {
      await page.goto(address);
      await expect(page).toHaveURL(/dashboard$/);
    }
    const applications = await ApplicationsScreen.open(page);
    await expect(applications.tab('Travel')).toBeVisible();
    await expect(applications.tab('Per Diem')).toBeHidden();
    const offer = await applications.openOffer('Northfield Medical Center');
    await offer.button('I Accept').click();
    await offer.acknowledge('Congratulations!');
    await expect(applications.card('Northfield Medical Center')).toContainText('Offer Accepted');
    await page.goto('/user/job/suggestion');
    await expect(page.getByRole('region', { name: 'Suggested jobs' })).toBeVisible();
    await expect(page.getByText('Want to increase your odds?')).toBeHidden();

    await page.goto('/user/notifications');
    const opened = page.waitForEvent('popup');
    await new NotificationsScreen(page).view('Profile', 'One more reference, please');
    await expect(await opened).toHaveURL(/\/pages\/profile$/);
    await page.bringToFront();

    const general = await GeneralInformation.open(page);
    await general.text('Phone Number').fill('5125550142');
    await general.saveAndLeave();
    expect(platform.world.candidateNamed('travel@carrowmede.test')?.phone).toBe('(512) 555-0142');
  });
});

test('a physician finds the offer that the home screen tells of', async ({ page }) => {
  await (await LoginScreen.open(page)).signIn('physician@carrowmede.test');
  await page.getByRole('button', { name: 'Outstanding Offers' }).click();
  const list = new ApplicationsScreen(page);
  await expect(list.card('Three Rivers Hospital')).toBeVisible();
  await list.tab('Staff').click();
  await expect(page.getByText('You have not applied to any Staff positions.')).toBeVisible();
});

test('a home in a country without states stays where it is', async ({ page, platform }) => {
  await CandidateHome.open(page, 'abroad+rn');
  const general = await GeneralInformation.open(page);
  await expect(general.choice('Tax Home Country')).toHaveText('Philippines');
  await expect(general.text('Phone Number')).toHaveValue('+63 2 8123 4567');
  await general.text('Email').fill('x');
  await expect(general.save).toBeDisabled();
  await general.text('Email').fill('liwayway+rn@carrowmede.test');
  await general.text('Emergency Contact Phone Number').fill('+63 917 555 0142');
  await general.saveAndLeave(/Sign in with liwayway\+rn@carrowmede\.test from now on\.$/);
  const nurse = platform.world.candidateNamed('liwayway+rn@carrowmede.test');
  expect(nurse?.phone).toBe('+63 2 8123 4567');
  expect(nurse?.generalInformation.candidateContactDetails).toMatchObject({
    city: 'Makati',
    countryId: 3,
    emergencyPhoneNumber: '+63 917 555 0142',
  });
});

test('an old reference is changed in one answer, whatever form the others have', async ({
  page,
  platform,
}) => {
  await CandidateHome.open(page, 'veteran');
  await page.goto('/user/candidate-profile/reference/401/edit');
  const references = new ReferencesScreen(page);
  await expect(references.text('Average Nurse-Patient Ratio')).toHaveValue('4');
  await references.text('Job Title').fill('Chief Nurse');
  await references.save.click();
  await expect(page.getByText(/successfully updated/)).toBeVisible();
  expect(platform.world.candidateNamed('veteran@carrowmede.test')?.references[0]).toMatchObject({
    title: 'Chief Nurse',
    nursePatientRatio: '1:4',
    facilityFaxNumber: '512-555-0199',
  });
});

const isNone = (answer: unknown) =>
  answer === null || (Array.isArray(answer) && answer.length === 0);

test('one answer of an old employment is changed, and nothing that was never asked becomes a “no”', async ({
  page,
  platform,
}) => {
  const file = platform.world.candidateNamed('veteran@carrowmede.test')?.profileFile;
  const [current, ...others] = file?.employments ?? [];
  const resume = await ResumeScreen.open(page, 'veteran');
  await resume.entry('South Campus').first().click();
  await resume.employment.text('Mgr First Name').fill('Grace');
  await resume.employment.saveAndLeave();
  const [changed, ...unchanged] = file?.employments ?? [];
  const answers = Object.entries(changed ?? {}).filter(([, answer]) => !isNone(answer));
  expect(Object.fromEntries(answers)).toEqual({
    ...current,
    managerFirstName: 'Grace',
    employedToDate: undefined,
    dataUploadSource: 'CANDIDATE',
    modifiedDate: expect.any(String),
  });
  expect(changed).toMatchObject({ employedToDate: null, contactAsReference: null });
  expect(unchanged).toEqual(others);
});
