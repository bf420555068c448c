/*
 * Drives the form for a candidate's general information through three cases: a nurse who changes
 * an existing record, a newcomer who fills in an empty one, and a nurse who turns physician. The
 * screen objects find and fill the fields, while `platform` plays the other end: its world holds
 * the records, `disturb` makes answers fail or alters them, and `requests` keeps what was sent.
 * Starting states are set before the form opens. Results are then read from the page and from the
 * last PUT or the world, so that neither side can be right alone.
 */
import type { EmploymentInfoDetails } from '../src/app/profile/general-information-records.ts';
import { GeneralInformation } from './screens/general-information.ts';
import { LoginScreen } from './screens/login.ts';
import { ProfileScreen } from './screens/profile.ts';
import { Shell } from './screens/shell.ts';
import { checkAccessibility, expect, test } from './walk.ts';

test('a nurse changes phone and professions, and finds everything else as it was', async ({
  page,
  platform,
}) => {
  // Triples the time limit, as the form is loaded, reloaded and saved several times here.
  test.slow();
  // Two failures are provoked below, the routed answer while loading and the refused PUT while
  // saving. Both are a 500 for this record, so one pattern announces them.
  platform.expectErrors(/500 .*employmentPref/);
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await expect(page).toHaveURL(/dashboard/);
  // Kept as the yardstick for the body that is sent at the end: whatever the nurse doesn't touch
  // has to go back as it stands here.
  const before = platform.world.candidateNamed('travel@carrowmede.test')?.generalInformation;
  // Old records hold a single city as a text.
  if (before) Object.assign(before, { employmentPrefCities: 'Austin' });

  // The home screen that is left may ask for the same record last.
  await page.route(/employmentPref/, (route) => route.fulfill({ status: 500 }));
  // The route answers each matching request until it is removed. A failure meant for one request
  // could be used up by the home screen, and the form would then load after all.
  const general = await GeneralInformation.open(page);
  await expect(page.getByText('This form didn’t load')).toBeVisible();
  // A form without its record must not offer to save, or blanks could replace what the platform
  // holds.
  await expect(general.save).toBeHidden();
  await page.unroute(/employmentPref/);
  await page.getByRole('button', { name: 'Try again' }).click();
  // Both values are masked as long as the field hasn't the focus. The number itself is checked
  // near the end, once the field is focused.
  await expect(general.text('SSN')).toHaveValue('***-**-****');
  await expect(general.text('Date of Birth')).toHaveValue('**/**/****');
  await expect(general.choice('Preferred Cities within Selected State(s)')).toHaveText('Austin');
  await checkAccessibility(page);

  // Typed as bare digits and expected as (555) 010-0177 from here on: the form does the
  // formatting.
  await general.text('Phone Number').fill('5550100177');
  // Somebody else's address can't be taken.
  await general.text('Email').fill('perdiem@carrowmede.test');
  await general.text('Email').blur();
  // The taken address blocks saving as a whole, although the other fields are in order.
  await expect(general.save).toBeDisabled();
  await expect(general.form.getByText('Username/Email already exists')).toBeVisible();
  await general.text('Email').fill('elena@carrowmede.test');
  // The profession is added to the one she has, it doesn't replace it. The body sent below
  // therefore holds two ids.
  await general.choose('Profession', 'Licensed Practical Nurse');
  // A phone may end the app during a call.
  await general.text('SSN').fill('900-65-4321');
  // The reload stands for the app being ended. The draft brings back the phone number, but the SSN
  // has to be typed again, because it is left out of what is stored.
  await page.reload();
  await expect(page.getByText('Please enter the SSN again.')).toBeVisible();
  await expect(general.text('Phone Number')).toHaveValue('(555) 010-0177');
  // The hyphens are optional in the pattern, so that the number is found in either spelling.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/900-?65-?4321/);
  // Refuses a single PUT, so the save further down gets through without any clearing up.
  platform.disturb.refuseNext(/PUT .*employmentPref/, 500, 'error', 'Please try later.');
  await general.save.click();
  await expect(page.getByText('Please try later.')).toBeVisible();
  // After the refusal the changes are still unsaved. Cancel therefore has to ask first, and “Stay”
  // has to keep what was typed.
  await general.form.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'Stay' }).click();
  await expect(general.text('Phone Number')).toHaveValue('(555) 010-0177');
  // Only the address to sign in with has to be one.
  await general.text('Emergency Contact Email').fill('none');
  await general.saveAndLeave(/Sign in with elena@carrowmede\.test from now on\.$/);

  // The save that succeeded is the last PUT, whether or not the refused one stands before it in
  // the list.
  const sent = platform.requests.filter(({ method }) => method === 'PUT').at(-1)?.body;
  // The contact details are taken out because three of their fields change. They get a comparison
  // of their own below.
  const { candidateContactDetails: contact, ...rest } = before ?? {};
  // Builds the expected body from the old record and the two lists that differ. Profession 1 was
  // there and 2 is the added one, in just this order, since arrays are compared item by item. The
  // city that was a plain text has to go back as a list. `yearOfExpPrimaryProf` is split off, so
  // the comparison asks nothing of it.
  const { yearOfExpPrimaryProf, ...untouched } = {
    ...{ ...rest, professionIds: [2, 1], employmentPrefCities: ['Austin'] },
  };
  // Makes sure that the field left out of the comparison was in the record at all. Otherwise
  // leaving it out would hide nothing and mean nothing.
  expect(yearOfExpPrimaryProf).toBeDefined();
  // The body may hold more than this, but each field named here has to be equal.
  expect(sent).toMatchObject(untouched);
  expect((sent as EmploymentInfoDetails).candidateContactDetails).toMatchObject({
    ...contact,
    phone: '(555) 010-0177',
    email: 'elena@carrowmede.test',
    emergencyEmail: 'none',
  });

  // Opened afresh, the form shows what the platform returns for the saved record.
  await GeneralInformation.open(page);
  await expect(general.text('Phone Number')).toHaveValue('(555) 010-0177');
  await expect(general.choice('Profession')).toHaveText(/Nurse, Licensed Practical Nurse/);
  await expect(general.choice('Tax Home State')).toHaveText('Texas');
  await expect(general.choice('Tax Home Zip Code')).toHaveText('78701');
  // Focus lifts the mask. The old number appears, because the one typed before the reload was
  // dropped with it and never entered again.
  await general.text('SSN').focus();
  await expect(general.text('SSN')).toHaveValue('900-12-3456');
  // Having been shown in full, the number still must not have reached the storage.
  const stored = await page.evaluate(() => JSON.stringify(Object.entries(localStorage)));
  expect(stored).not.toMatch(/900-?12-?3456/);
  // Reads the name out of the stored text inside the browser. Without an entry there is no match,
  // and the result is undefined.
  const userName = () =>
    page.evaluate(() => /"userName":"(.*?)"/.exec(localStorage.getItem('userInfo') ?? '')?.[1]);
  // The new address is the name to sign in with. One that the agency has entered is none.
  expect(await userName()).toBe('elena@carrowmede.test');
  // Alters the answers on their way to the app and leaves the record in the world alone. Answers
  // without contact details, null among them, pass unchanged.
  platform.disturb.rewrite = (answer) => {
    const record = answer as EmploymentInfoDetails | null;
    const contact = record?.candidateContactDetails;
    const email = 'maya@example.com';
    return contact ? { ...record, candidateContactDetails: { ...contact, email } } : answer;
  };
  await page.reload();
  await expect(general.text('Email')).toHaveValue('maya@example.com');
  // The form shows the other address, but the name to sign in with is still the one that she chose
  // herself.
  expect(await userName()).toBe('elena@carrowmede.test');
});

test('a newcomer is asked for a radius before anything is saved', async ({ page, platform }) => {
  test.slow();
  // Makes the radius a required answer for this agency. It has to be there before the app asks
  // what is required.
  platform.world.agency.required.push('PERSONAL_INFO_RDS_PREF');
  const login = await LoginScreen.open(page);
  await login.signIn('new@carrowmede.test');
  await expect(page).toHaveURL(/dashboard/);
  const general = await GeneralInformation.open(page);
  await expect(general.save).toBeDisabled();
  // This button stands for the gaps in the form. Pressing it leads to the first of them, which for
  // a newcomer is the profession.
  const missing = general.form.getByRole('button', { name: 'answers missing' });
  // Read whole in the largest text on the smallest phone, too.
  await page.setViewportSize({ width: 320, height: 568 });
  await page.addStyleTag({ content: 'html { font-size: 200% }' });
  // A difference of 0 means that the label is no wider than its box, so nothing is cut off at the
  // side.
  expect(await missing.evaluate((each) => each.scrollWidth - each.clientWidth)).toBe(0);
  // There the fields have the room of the tabs.
  await expect(page.getByRole('navigation', { name: 'Main' })).toBeHidden();
  // Only the window grows again. The added style stays, so the height of the specialty below is
  // still measured with the doubled text.
  await page.setViewportSize({ width: 390, height: 844 });
  await missing.click();
  await expect(general.choice('Profession')).toBeFocused();
  await general.choose('Profession', 'Registered Nurse');
  await general.choose('Specialty', 'Registered Nurse-Telemetry');
  const specialty = general.choice('Specialty').locator('span');
  expect(await specialty.evaluate((each) => each.scrollHeight - each.clientHeight)).toBe(0);
  await general.choose('Primary Specialty', 'Registered Nurse-Telemetry');
  await general.choose('Type of Employment', 'Per Diem');
  await general.choose('Tax Home State', 'Texas');
  // Each entry joins a city and its zip code. The list is narrowed by “hous” first, and the two
  // parts are saved separately, as the end of this test shows.
  await general.choose('Tax Home City', 'Houston-77004', { search: 'hous' });
  const birthday = general.text('Date of Birth');
  // Dates are month, day, year, so 13 can't be a month. The field is emptied, the message repeats
  // what was typed, and saving stays blocked until 01/13/1990 is entered.
  await birthday.fill('13/01/1990');
  await birthday.blur();
  await expect(page.getByText('13/01/1990 - Invalid date.').first()).toBeVisible();
  await expect(birthday).toHaveValue('');
  await expect(general.save).toBeDisabled();
  await birthday.fill('01/13/1990');
  await general.save.click();

  // The first Save opens this sheet instead of sending anything, which the count of 0 PUTs proves.
  const { radiusSheet: within } = general;
  await expect(within.getByText('Please add radius details.')).toBeVisible();
  expect(platform.count(/PUT .*employmentPref/)).toBe(0);
  await general.text('Miles', within).fill('50');
  await general.choose('From', 'Tax Home Address', { within });
  // Back asks before it gives that up.
  await page.goBack();
  await page.getByRole('button', { name: 'Stay' }).click();
  await checkAccessibility(page);
  // This Save belongs to the sheet. It hands the radius to the form, and only saving the form
  // sends it.
  await within.getByRole('button', { name: 'Save' }).click();
  await expect(general.form.getByText('Miles: 50')).toBeInViewport();
  await general.saveAndLeave();

  // The preferences are polled, since they may reach the world a moment after the form has closed.
  const newcomer = platform.world.candidateNamed('new@carrowmede.test');
  // Who starts with per diem hears of its shifts.
  await expect
    .poll(() => [...(newcomer?.notificationPreferences.values() ?? [])])
    .toMatchObject([{ perDiemUpdates: true, perDiemEmailUpdates: true }]);
  const saved = newcomer?.generalInformation;
  // “Tax Home Address” is the label for what the platform calls PERM, and the miles travel as a
  // text.
  expect(saved?.radiusDTOS).toMatchObject([{ fromType: 'PERM', miles: '50' }]);
  // Measured from the home that was told on the same screen.
  expect(saved?.candidateAddressDTOS).toMatchObject([{ stateId: 44, zipCodeDataId: 7005 }]);
  // She was never asked for a city or zip code here. Both come from her choice of the tax home.
  expect(saved?.candidateContactDetails).toMatchObject({ city: 'Houston', zipcode: '77004' });
});

test('who becomes a physician comes back to the profile of one', async ({ page, platform }) => {
  const profile = await ProfileScreen.open(page, 'travel');
  await expect(profile.progress).toBeVisible();
  await profile.section('General Information').click();
  const general = new GeneralInformation(page);
  // Needed twice, because the first choice is thrown away. The change takes effect only after the
  // question that follows it is answered with “Yes”.
  const chooseCareer = async () => {
    await general.choice('Career Field').click();
    const careers = page.locator('app-select-modal');
    await careers.getByText('Physicians').click();
    await careers.getByRole('button', { name: 'Save' }).click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
    // Then "Specialty" is no longer a nurse's.
    await expect(general.choice('Subspecialty')).toBeVisible();
  };
  await chooseCareer();
  // Only tried out, it leaves nothing behind.
  await new Shell(page).openTab('Home');
  await page.getByRole('button', { name: 'Leave' }).click();
  await expect(page).toHaveURL(/dashboard/);
  await page.goBack();
  // “Profession” is a nurse's field. Seeing it shows that the form is built from the saved career
  // again and not from the abandoned one.
  await expect(general.choice('Profession')).toBeVisible();
  await chooseCareer();
  await general.choose('Specialty', 'Physician');
  await general.choose('Subspecialty', 'Physician-Psychiatry');
  await general.choose('Primary Subspecialty', 'Physician-Psychiatry');
  await general.saveAndLeave();
  // The profile itself has to follow the new career, so a section that belonged to the nurse is
  // gone without a reload.
  await expect(profile.section('Skills Checklist')).toHaveCount(0);
  // Nobody counts the few sections that are left.
  await expect(profile.progress).toHaveCount(0);
  const saved = platform.requests.filter(({ method }) => method === 'PUT').at(-1)?.body;
  // The form for physicians had no profession to choose, yet exactly one id has to be sent. Which
  // number it is doesn't matter here.
  expect(saved).toMatchObject({ offeringChanged: true, professionIds: [expect.any(Number)] });
});
