import { chooseEarlierDay } from './screens/calendar.ts';
import { ResumeScreen } from './screens/resume.ts';
import { checkAccessibility, expect, loseAnswer, test } from './walk.ts';

/** A day some months back, as "YYYY-MM-DD". */
function earlier(months: number, day: number): string {
  const date = new Date();
  date.setMonth(date.getMonth() - months, day);
  return [date.getFullYear(), date.getMonth() + 1, day]
    .map((part) => String(part).padStart(2, '0'))
    .join('-');
}

test('a school abroad is refused, saved once, moved home, and found there again', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/education/);
  const resume = await ResumeScreen.open(page, 'new');
  await resume.add('Education');
  const { education } = resume;
  await education.form.getByRole('checkbox', { name: 'International' }).click();
  await education.text('College/Institution').fill('university of Manila');
  await expect(education.save).toBeDisabled();
  await education.form.getByRole('button', { name: 'answers missing' }).click();
  await expect(education.text('Degree')).toBeFocused();
  await education.text('Degree').fill('Bachelor of Nursing');
  await education.choice('Graduation').click();
  await chooseEarlierDay(page, 0, 1);
  await education.text('Country').fill('Philippines');
  await education.text('City').fill('Manila');
  await education.text('Field of Study').fill('Nursing');
  await checkAccessibility(page);
  await page.reload();
  await expect(education.text('City')).toHaveValue('Manila');

  platform.disturb.refuseNext(/POST .*education/, 500, 'busy', 'Please try again soon.');
  await education.save.click();
  await expect(page.getByText('Please try again soon.')).toBeVisible();
  await expect(education.text('City')).toHaveValue('Manila');
  // The school arrives, the answer doesn't.
  await page.route(/\/education(\?|$)/, loseAnswer, { times: 1 });
  await education.saveAndLeave();
  const newcomer = platform.world.candidateNamed('new@carrowmede.test');
  expect(newcomer?.profileFile.education).toMatchObject([
    {
      ...{ schoolName: 'University of Manila', customDegreeType: 'Bachelor of Nursing' },
      ...{ international: true, country: 'Philippines', city: 'Manila', countryId: null },
    },
  ]);

  await resume.entry('University of Manila').click();
  await education.form.getByRole('checkbox', { name: 'International' }).click();
  await expect(education.choice('Country')).toHaveText('United States');
  await education.choose('Degree', 'Bachelor');
  await education.choose('State', 'Texas');
  await education.choose('City', 'Houston', { search: 'hous' });
  await education.saveAndLeave();
  await resume.entry('University of Manila').click();
  await expect(education.choice('State')).toHaveText('Texas');
  await expect(education.choice('City')).toHaveText('Houston');
  expect(newcomer?.profileFile.education).toHaveLength(1);
});

test('where a city is chosen and typed, the last answer is saved, also after silence', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/CONNECTION_RESET PUT .*education/);
  platform.disturb.rewrite = (answer) =>
    answer instanceof Response
      ? answer
      : (JSON.parse(
          JSON.stringify(answer ?? null).replace('"EDU_VIEW_CITY"', '$&,"EDU_VIEW_CITY_TEXT"'),
        ) as unknown);
  const { education, list } = await ResumeScreen.open(page, 'travel');
  const nurse = platform.world.candidateNamed('travel@carrowmede.test');
  const save = async (city: string) => {
    await page.route(/\/education\/\d+/, loseAnswer, { times: 1 });
    await education.saveAndLeave();
    expect(nurse?.profileFile.education[0]).toMatchObject({ city });
    await list.locator('app-entry-row').first().getByRole('button').first().click();
  };
  await list.locator('app-entry-row').first().getByRole('button').first().click();
  await education.choose('City', 'Houston', { search: 'hous' });
  await save('Houston');
  await education.text('City').fill('Katy');
  await save('Katy');
});

test('a job after months without one is saved once, and the gap before it explained', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/workhistory/);
  const file = platform.world.candidateNamed('new@carrowmede.test')?.profileFile;
  file?.employments.push({
    ...{ id: 301, employmentHistoryType: 'NON_CLINICAL', hospitalName: 'Greenline Insurance' },
    ...{ employedFromDate: earlier(30, 1), employedToDate: earlier(4, 28) },
  });
  // Another role at the same hospital, since the same day, stays what it is.
  file?.employments.push({
    ...{ id: 302, employmentHistoryType: 'CLINICAL', hospitalName: 'Lakeside General Hospital' },
    ...{ cityName: 'Austin', employedFromDate: earlier(1, 10), presentlyEmployed: true },
  });
  const resume = await ResumeScreen.open(page, 'new');
  await resume.add('Employment History');
  const { employment, gapSheet } = resume;
  await employment.text('Hospital Facility Name').fill('Lakeside General Hospital');
  await resume.chooseDay('From Date', 1, 10);
  await resume.chooseDay('To Date', 1, 9);
  await employment.choose('State', 'Texas');
  await employment.choose('City', 'Austin', { search: 'aus' });
  await expect(employment.choice('Primary Unit')).toHaveText('Choose a profession first');
  await employment.choose('Profession', 'Registered Nurse');
  await employment.choose('Primary Unit', 'Registered Nurse-Telemetry');
  await expect(employment.text('Shifts per Month')).toHaveCount(0);
  await employment.choose('Position Type', 'Per Diem');
  await employment.text('Shifts per Month').fill('12');
  await employment.text('Patient Ratio').fill('4');
  await checkAccessibility(page);

  await employment.save.click();
  await expect(page.getByRole('alertdialog')).toHaveText(/To date is smaller than from date/);
  await resume.answer('Ok');
  await expect(employment.choice('To Date')).toBeFocused();
  await employment.form.getByRole('checkbox', { name: 'Current Employer?' }).click();
  platform.disturb.refuseNext(/POST .*workhistory$/, 500, 'busy', 'Please try again soon.');
  await employment.save.click();
  await expect(page.getByText('Please try again soon.')).toBeVisible();
  await page.route(/\/workhistory(\?|$)/, loseAnswer, { times: 1 });
  await employment.save.click();

  await expect(gapSheet.text('From Date')).toHaveValue(/^\d\d\/\d{4}$/);
  await checkAccessibility(page);
  await gapSheet.choose('Gap Reason', 'Travel');
  await gapSheet.text('Gap Reason Explanation').fill('six weeks in Peru');
  await page.route(/\/workhistory(\?|$)/, loseAnswer, { times: 1 });
  await gapSheet.save.click();

  await expect(resume.entry('Lakeside General Hospital').first()).toContainText('Present');
  await expect(resume.entry('Employment Gap')).toHaveCSS('color', 'rgb(138, 83, 0)');
  expect(file?.employments).toMatchObject([
    {
      ...{ employmentHistoryType: 'GAP', gapReasonExplanation: 'Six weeks in Peru' },
      ...{ employedFromDate: earlier(4, 28), employedToDate: earlier(1, 10) },
    },
    {
      ...{ hospitalName: 'Lakeside General Hospital', cityName: 'Austin', shiftsPerMonth: '12' },
      ...{ presentlyEmployed: true, employedToDate: null, specialtyIds: [12], patientRatio: '4' },
    },
    { hospitalName: 'Greenline Insurance' },
    { hospitalName: 'Lakeside General Hospital', id: 302 },
  ]);
});

test('all parts of a resume stand on one screen, which leads to each form and back', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/education/);
  const resume = await ResumeScreen.open(page, 'travel');
  await resume.list.getByRole('link', { name: 'See all parts of your resume' }).click();
  const { parts } = resume;
  await expect(parts.locator('app-resume-section')).toHaveCount(4);
  await expect(parts.getByText('State Texas')).toBeVisible();
  await checkAccessibility(page);

  platform.disturb.refuseNext(/DELETE .*education/, 409, 'used', 'Your degree is being verified.');
  await resume.remove('Halden State University');
  await expect(page.getByText('Your degree is being verified.')).toBeVisible();
  // What is deleted is gone, also when the list doesn't come anew.
  platform.disturb.refuseNext(/GET .*education/, 500);
  await resume.remove('Northgate Community College');
  await expect(parts.getByText('Northgate Community College')).toHaveCount(0);
  await expect(parts.getByText('Halden State University')).toBeVisible();

  await parts.getByRole('button', { name: 'Add Licenses' }).click();
  await expect(page.locator('app-license-add-edit')).toBeVisible();
  await page.locator('app-license-add-edit').getByRole('button', { name: 'Cancel' }).click();
  await parts.getByRole('button', { name: 'Basic Life Support' }).first().click();
  await expect(page.locator('app-certifications-add-edit')).toContainText('Basic Life Support');
  await expect(page).toHaveURL(/build-resume\/certification\/\d+/);
});
