/*
 * Walks a browser through the filter form and the job alerts, and compares what the screens show
 * with what the platform's world holds. Most walks sign in through one helper, which can plant a
 * stored search first and hands back the candidate's live record; the walks read this record after
 * a step and also change it, to play another device or a server that has moved on. The screen
 * objects do the clicking. Failures are provoked one at a time, and have to be announced with
 * expectErrors before they happen.
 */
import type { Page, Route } from '@playwright/test';
import type { JobPreferenceRecord } from '../src/app/core/preference/job-preference.ts';
import { JobAlerts } from './screens/job-alerts.ts';
import { JobFilters } from './screens/job-filters.ts';
import { JobSearch } from './screens/job-search.ts';
import { LoginScreen } from './screens/login.ts';
import { Shell } from './screens/shell.ts';
import { checkAccessibility, expect, loseAnswer, test, type WalkPlatform } from './walk.ts';

/**
 * A stored search, as pairs of a value and the label shown for it. Walks spread it into new
 * objects instead of changing it, since several of them share it. Its specialty is what they later
 * look for as 'Intensive Care' in the form.
 */
const nurse: JobPreferenceRecord = {
  offerings: [{ value: 'NURSING', label: 'Nursing' }],
  professions: [{ value: 1, label: 'Registered Nurse' }],
  specialties: [{ value: 13, label: 'Intensive Care Unit' }],
  jobTypes: [{ value: 'TRAVEL', label: 'Travel' }],
};

/** The travel nurse, with what is searched for so far. */
async function signIn(page: Page, platform: WalkPlatform, search?: JobPreferenceRecord) {
  // Stops here if the world has no such candidate, so the walks can use the result without asking
  // again.
  const candidate = platform.world.candidateNamed('travel@carrowmede.test');
  if (!candidate) throw new Error('There is no travel nurse.');
  if (search) {
    // Planted before the sign-in, so that whatever is read from then on already contains it. Both
    // parts are JSON as text, which is why the walks parse them before comparing.
    candidate.preference = { searchRequest: JSON.stringify(search), schedulerJson: '{}' };
  }
  await LoginScreen.enter(page, 'travel@carrowmede.test');
  // The record itself and not a copy: what the app saves later can be read from it.
  return candidate;
}

test('a candidate says what a good job is, and finds it so again', async ({ page, platform }) => {
  // Triples the time limit, for a walk that goes from the form to the list, back to the form and
  // through the advanced part twice.
  test.slow();
  const candidate = await signIn(page, platform);
  const filters = await JobFilters.open(page);
  // Nobody is asked for the own career.
  await expect(filters.row('Career Field')).toContainText('Nursing');
  // The career alone is enough for a search; profession and specialty are chosen after this.
  await expect(filters.button('Find Jobs')).toBeEnabled();
  await filters.choose('Profession', 'Registered Nurse');
  await filters.choose('Specialty', 'Registered Nurse-Telemetry');
  await filters.openAdvanced();
  // A city can be chosen once there is a state: the row is disabled here, and usable after Texas
  // has been picked.
  await expect(filters.row('City')).toBeDisabled();
  await filters.choose('States', 'Texas');
  await filters.chooseCity('Austin');
  await filters.miles.fill('25');
  // Taking the distance away has to empty the field. The 50 typed afterwards is what must be
  // stored, so a 25 that lingered would show up in the radius below.
  await filters.button('Remove the distance').click();
  await expect(filters.miles).toHaveValue('');
  await filters.miles.fill('50');
  await checkAccessibility(page);

  const jobs = await filters.findJobs();
  await expect(jobs.chip('States (1)')).toBeVisible();
  // If nothing was stored, the fallback text makes JSON.parse throw, and the walk ends here.
  // Fields that are not named in the expectation are ignored. cityName has to be null although
  // Austin was chosen, so it cannot be this field from which the form shows Austin again below.
  expect(JSON.parse(candidate.preference?.schedulerJson ?? '')).toMatchObject({
    offeringIds: ['NURSING'],
    professionIds: [1],
    specialtyIds: [12],
    radius: 50,
    cityName: null,
  });

  await page.getByRole('button', { name: 'All filters' }).click();
  await expect(filters.row('Specialty')).toContainText('Telemetry');
  await expect(filters.summary).toContainText('Texas');
  await expect(filters.summary).toContainText('Austin');
  await expect(filters.summary).toContainText('50 Miles');

  // A search is either for places or for facilities.
  const [facility] = platform.world.facilities;
  // Declining with No leaves Texas in place, so the facility must be chosen a second time to reach
  // the Yes. That answer then drops the states together with the 50 miles.
  await filters.openAdvanced();
  await filters.chooseFacility(facility?.clientName ?? '');
  await page.getByRole('button', { name: 'No' }).click();
  await expect(filters.row('States')).toContainText('Texas');
  await filters.chooseFacility(facility?.clientName ?? '');
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(filters.row('States')).not.toContainText('Texas');
  await expect(filters.miles).toHaveValue('');
});

test('a visitor decides whether to hear of new jobs', async ({ page, platform }) => {
  const filters = await JobFilters.open(page, '/job/job-preferences');
  // Turning the switch has to be confirmed. What was decided is checked further down, as notify on
  // the device.
  await page.getByRole('switch').click();
  await page.getByRole('button', { name: 'Proceed' }).click();
  await filters.choose('Career Field', 'Non-Clinical');
  // The only type of job that this career has.
  await expect(filters.row('Job Type')).toContainText('Staff');
  await checkAccessibility(page);
  await filters.findJobs();
  // A visitor has no candidate record, so both the decision and the search are looked up at the
  // first device the world knows.
  const [device] = platform.world.devices.values();
  expect(device?.notify).toBe(false);
  expect(device?.preference?.searchRequest).toContain('NONCLINICAL');

  // Who signs in goes on with that search.
  await LoginScreen.enter(page, 'new@carrowmede.test');
  // The same page signs in, so the search kept for the device has to arrive in the preference of
  // the candidate.
  const newcomer = platform.world.candidateNamed('new@carrowmede.test');
  expect(newcomer?.preference?.searchRequest).toContain('NONCLINICAL');
});

test('an alert for another type of job is made once, and leaves the search as it was', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/500 GET .*all\/preferences\/list/, /ERR_CONNECTION_RESET POST/);
  const texas = { value: 44, label: 'Texas', code: 'TX' };
  // Texas and the weekly pay are there to be found again at the end, after an alert with another
  // type of job was made from this search.
  const search = { ...nurse, orgStates: [texas], weeklyPay: 1500 };
  const candidate = await signIn(page, platform, search);
  const others = candidate.jobAlerts.length;
  // Has to be set before the form opens, as it is the opening that asks for the alerts. The form
  // must still show its specialty when that list fails.
  platform.disturb.refuseNext(/all\/preferences\/list/, 500);
  const filters = await JobFilters.open(page);
  await expect(filters.row('Specialty')).toContainText('Intensive Care');

  // Just the first request that saves the alert loses its answer; a further one passes untouched.
  // The names below then show whether one alert came of it or two.
  await page.route(/alert\/candidate\/preferences\?/, loseAnswer, { times: 1 });
  await filters.saveAlert('Nearby shifts', 'Daily', 'Per Diem');
  await page.getByRole('button', { name: 'Keep Searching' }).click();
  // Cutting off the alerts that were there before leaves the new ones: with three earlier alerts,
  // slice(3) must give a single name.
  expect(candidate.jobAlerts.map(({ alertName }) => alertName).slice(others)).toEqual([
    'Nearby shifts',
  ]);
  await filters.savedAlerts.getByRole('button', { name: 'Saved Alerts' }).click();
  // Opened again, the list offers one choice for each earlier alert and one for the new, although
  // its first loading was refused.
  await expect(filters.savedAlerts.getByRole('radio')).toHaveCount(others + 1);

  await filters.button('Nights').click();
  await filters.findJobs();
  const { searchRequest = '' } = candidate.preference ?? {};
  // The alert was made for Per Diem, yet the search must still say TRAVEL. Nights was pressed so
  // that the search is saved with a change of its own.
  expect(JSON.parse(searchRequest)).toMatchObject({
    jobTypes: [{ value: 'TRAVEL' }],
    orgStates: [{ label: 'Texas' }],
    weeklyPay: 1500,
  });
});

test('a candidate makes an alert of a search, changes, pauses and follows it, and lets it go', async ({
  page,
  platform,
}) => {
  test.slow();
  const candidate = await signIn(page, platform, nurse);
  // Looks the alert up anew at each call, because the list is replaced by copies along the way and
  // a record kept from earlier would be stale. It compares the whole name, and so finds nothing
  // once the alert is renamed.
  const saved = () => candidate.jobAlerts.find(({ alertName }) => alertName === 'My kind');
  const filters = await JobFilters.open(page);
  await filters.saveAlert('My kind', 'Daily');
  await page.getByRole('button', { name: 'View My Alerts' }).click();

  const alerts = new JobAlerts(page);
  await expect(alerts.card('My kind')).toContainText('Frequency: Daily');
  await checkAccessibility(page);
  const editor = await alerts.edit('My kind');
  await editor.choose('Job Type', 'Per Diem');
  // Another type of job takes the chosen frequency away, and it must be chosen again before
  // saving. Going back to Travel does not spare that, so Weekly is picked explicitly.
  await expect(editor.missing).toHaveText('Choose how often you want to hear of matches.');
  await editor.choose('Job Type', 'Travel');
  await editor.chooseFrequency('Weekly');
  await checkAccessibility(page);
  await editor.button('Save').click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(alerts.card('My kind')).toContainText('Frequency: Weekly');

  platform.expectErrors(/500 PATCH/);
  // The refusal is used up by the first pass of the loop. There isPaused is false: the change is
  // refused and the alert has to remain active. In the second pass the same taps succeed, and
  // active must become false.
  platform.disturb.refuseNext(/PATCH/, 500);
  for (const isPaused of [false, true]) {
    // Its name turns it as well.
    await alerts.card('My kind').getByRole('heading').click();
    await page.getByRole('button', { name: 'Proceed' }).click();
    await expect.poll(() => saved()?.active).toBe(!isPaused);
    await expect(alerts.switch('My kind')).toBeChecked({ checked: !isPaused });
  }

  const { jobAlerts } = candidate;
  // Marks the alerts as having new matches, so that following one can be seen to clear the mark.
  candidate.jobAlerts = jobAlerts.map((each) => ({ ...each, matching: true }));
  await alerts.tap('My kind', 'Matches');
  const jobs = new JobSearch(page);
  await expect(jobs.chip('Specialty (1)')).toBeVisible();
  await expect.poll(() => saved()?.matching).toBe(false);
  await page.getByRole('button', { name: 'All filters' }).click();
  await expect(filters.savedAlerts).toBeVisible();
  // Who only looks at the filters still finds the way back to the alerts.
  await filters.goBack();
  await jobs.backToAlerts.click();
  await expect(page).toHaveURL(/my-alerts/);
  // Reached through the tab, the list keeps the criteria of the alert but no longer offers the way
  // back to it.
  await new Shell(page).openTab('Jobs');
  await expect(jobs.chip('Specialty (1)')).toBeVisible();
  await expect(jobs.backToAlerts).toHaveCount(0);
  await page.goBack();
  await alerts.tap('My kind', 'Matches');
  await page.getByRole('button', { name: 'All filters' }).click();
  await filters.savedAlerts.getByRole('button', { name: 'My kind' }).click();
  // Chosen by hand in the form, the alert remains named there, but the list that follows has no
  // way back to the alerts.
  await filters.savedAlerts.getByRole('radio', { name: 'My kind' }).click();
  await expect(filters.savedAlerts).toContainText('My kind');
  await filters.findJobs();
  await expect(jobs.backToAlerts).toHaveCount(0);
  // Whatever it is called by now, that name stays.
  candidate.jobAlerts = candidate.jobAlerts.map((each) =>
    each.alertName === 'My kind' ? { ...each, alertName: 'My kind of job, nearby' } : each,
  );
  await page.getByRole('button', { name: 'All filters' }).click();
  await filters.button('Nights').click();
  await filters.button('Save Alert').click();
  await page.getByRole('button', { name: 'Modify Existing' }).click();
  // The name must come from the alert as it is stored now, not as it was when the search began.
  await expect(page.getByRole('textbox', { name: 'Name' })).toHaveValue('My kind of job, nearby');
  await page.getByRole('button', { name: 'Cancel' }).click();
  // Pressed a second time, Nights is off again, so the search equals that of the alert once more
  // before a criterion is removed.
  await filters.button('Nights').click();
  await filters.findJobs();
  // With other criteria it is that alert's search no longer.
  await jobs.removeCriterion('Specialty');
  await expect(jobs.chip('Specialty (1)')).toBeHidden();
  await page.getByRole('button', { name: 'All filters' }).click();
  await expect(filters.savedAlerts).toContainText('Saved Alerts');

  await JobAlerts.open(page);
  // Also where nobody could type one of that length today.
  await (await alerts.edit('My kind')).chooseFrequency('Daily');
  // The editor from the first editing serves again, since its locators look for their elements at
  // the moment of use. The alert is still found by 'My kind', with which its longer name begins.
  await editor.button('Save').click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(alerts.card('My kind')).toContainText('Frequency: Daily');
  await alerts.tap('My kind', 'Remove');
  await page.getByRole('button', { name: 'Proceed' }).click();
  await expect(alerts.card('My kind')).toBeHidden();
  await expect(alerts.cards).toHaveCount(candidate.jobAlerts.length);
});

test('an alert that was paused on another device stays so, whatever else is changed of it', async ({
  page,
  platform,
  browser,
}) => {
  test.slow();
  platform.expectErrors(/ERR_/);
  const candidate = await signIn(page, platform, nurse);
  const saved = () => candidate.jobAlerts.find(({ alertName }) => alertName === 'Telemetry');
  // A new context has cookies and storage of its own, so this page acts as a second device with
  // the same account.
  const desk = await (await browser.newContext()).newPage();
  await LoginScreen.enter(desk, 'travel@carrowmede.test');
  const alerts = await JobAlerts.open(page);
  await expect(alerts.card('Telemetry')).toBeVisible();
  // Changed after the list was shown. That Hourly is checked in the editor means that the alert
  // was fetched again on opening, and not taken from the list.
  candidate.jobAlerts = candidate.jobAlerts.map((each) => ({ ...each, frequencyId: 4 }));
  const editor = await alerts.edit('Telemetry');
  await expect(page.getByRole('radio', { name: 'Hourly' })).toBeChecked();
  await (await JobAlerts.open(desk)).switch('Telemetry').click();
  await desk.getByRole('button', { name: 'Proceed' }).click();
  // The pause must have reached the world before the editor saves. Otherwise the saving could come
  // first, and the last check would say nothing about keeping the pause.
  await expect.poll(() => saved()?.active).toBe(false);
  await editor.chooseFrequency('Weekly');
  const changes: Route[] = [];
  // push returns the new length, so the comparison holds for the first PUT alone, which loses its
  // answer. Later ones, and requests of other methods, go on to the next handler. The method is
  // tested first, so that a GET doesn't count.
  await page.route(/alert\/candidate\/preferences\/\d+/, (route) =>
    route.request().method() === 'PUT' && changes.push(route) === 1
      ? loseAnswer(route)
      : route.fallback(),
  );
  await editor.button('Save').click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(alerts.card('Telemetry')).toContainText('Frequency: Weekly');
  await expect(alerts.switch('Telemetry')).not.toBeChecked();

  // What has ended there leaves the list here.
  platform.expectErrors(/404 (GET|PATCH)/);
  // saved() still searches the old list while filter runs, as the assignment comes afterwards. So
  // exactly that record is left out, by identity.
  candidate.jobAlerts = candidate.jobAlerts.filter((each) => each !== saved());
  await alerts.switch('Telemetry').click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('There is no such job alert.')).toBeVisible();
  await expect(alerts.card('Telemetry')).toHaveCount(0);
  candidate.jobAlerts = [];
  await alerts.tap('ICU in the South', 'Edit');
  await expect(alerts.cards).toHaveCount(0);
});

test('behind the matches of alerts waits the own search', async ({ page, platform }) => {
  test.slow();
  platform.expectErrors(/500 POST .*preference/);
  const texas = { value: 44, label: 'Texas', code: 'TX' };
  // This is the own search, which has to return at the end, after two alerts have been followed
  // and criteria changed.
  const candidate = await signIn(page, platform, { ...nurse, orgStates: [texas] });
  const alerts = await JobAlerts.open(page);
  await alerts.tap('ICU in the South', 'Matches');
  const jobs = new JobSearch(page);
  await expect(jobs.chip('ICU in the South')).toBeVisible();
  await jobs.backToAlerts.click();
  await alerts.tap('Telemetry', 'Matches');
  await expect(jobs.chip('Telemetry')).toBeVisible();
  // Empties the list in place. After the reload, the way back must stand even though no job is
  // found.
  platform.world.jobs.splice(0);
  await page.reload();
  // It announces new ones already.
  await expect(page.getByRole('button', { name: 'Back to Alerts' })).toBeVisible();
  await jobs.chip('Telemetry').click();
  const filters = new JobFilters(page);
  await expect(filters.savedAlerts).toContainText('Telemetry');
  // Nothing is changed there.
  await filters.findJobs();

  platform.disturb.refuseNext(/POST .*preference/, 500, 'error', 'Not now.');
  // The saving is refused and the message of the platform shown. The removals after this one go
  // through, as the refusal holds for one request.
  await jobs.removeCriterion('Telemetry');
  await expect(page.getByText('Not now.')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  // Other criteria leave the way back.
  await jobs.removeCriterion('Specialty');
  await page.getByRole('button', { name: 'All filters' }).click();
  await filters.choose('Career Field', 'Allied Health');
  await filters.findJobs();
  // With the criteria changed, the chip no longer bears the name of the alert. Removing it brings
  // back the own search with Texas, and neither Telemetry's criteria nor Allied Health.
  await jobs.removeCriterion('Job Alert');
  await expect(jobs.chip('States (1)')).toBeVisible();
  await expect(jobs.chip('Job Alert')).toBeHidden();
  await expect
    .poll(() => JSON.parse(candidate.preference?.searchRequest ?? '') as unknown)
    .toMatchObject({ ...nurse, orgStates: [texas] });
});

test('what could not be read is not saved over', async ({ page, platform }) => {
  platform.expectErrors(/500 GET .*preference\/filter/);
  const candidate = await signIn(page, platform, nurse);
  const { preference } = candidate;
  // Without a limit on times, this fails each reading of the preference by this page until the
  // walk ends.
  await page.route(/preference\/filter/, (route) => route.fulfill({ status: 500 }));
  const filters = await JobFilters.open(page);
  await expect(page.getByText('Your filters didn’t load')).toBeVisible();
  await filters.goBack();
  await expect(page).not.toHaveURL(/preferences/);
  // Asks for the same object, not an equal one, so a preference replaced by one with the same
  // content would fail as well.
  expect(candidate.preference).toBe(preference);
});

test('filters that are refused stay as they were set', async ({ page, platform }) => {
  platform.expectErrors(/500 POST .*preference/);
  const candidate = await signIn(page, platform, nurse);
  const filters = await JobFilters.open(page);
  await filters.button('Nights').click();
  platform.disturb.refuseNext(/POST .*preference/, 500, 'error', 'Not now.');
  await filters.button('Find Jobs').click();
  await expect(page.getByText('Not now.')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  platform.disturb.refuseNext(/POST .*preference/, 500);
  // Going back saves too. When that is refused, the candidate is asked, and Stay must leave Nights
  // pressed.
  await filters.goBack();
  await page.getByRole('button', { name: 'Stay' }).click();
  await expect(filters.button('Nights')).toHaveAttribute('aria-pressed', 'true');
  await filters.findJobs();
  expect(candidate.preference?.searchRequest).toContain('Nights');

  // The browser's way back and the tab search as well.
  for (const [shift, leave] of [
    ['Days', () => page.goBack()],
    ['Mids', () => new Shell(page).openTab('Jobs')],
  ] as const) {
    // Find Jobs isn't pressed in either pass; leaving alone has to save the shift. The ways to
    // leave are functions, so that each runs after its own shift was set.
    await page.getByRole('button', { name: 'All filters' }).click();
    await filters.button(shift).click();
    await leave();
    await expect(page).toHaveURL(/\/job$/);
    await expect.poll(() => candidate.preference?.searchRequest).toContain(shift);
  }

  await JobFilters.open(page, '/user/job/job-preferences?isBack=true&refer=profile');
  await expect(filters.row('Specialty')).toContainText('Intensive Care');
  platform.disturb.refuseNext(/POST .*preference/, 500);
  await filters.goBack();
  await page.getByRole('button', { name: 'Leave' }).click();
  await expect(page).not.toHaveURL(/preferences/);
});

test('a candidate tells from when to work, and finds that day again', async ({
  page,
  platform,
}) => {
  const candidate = await signIn(page, platform);
  // A date in the next year lies ahead on whatever day the walk runs.
  const nextYear = new Date().getFullYear() + 1;
  candidate.availableFrom = `${nextYear}-03-10`;
  const alerts = await JobAlerts.open(page);
  const calendar = await alerts.openCalendar();
  // The name has to begin with 20 and a space, so a 2 or a year further on in it doesn't match.
  // The month is that of the planted 10 March, which is why 20 March is expected.
  await calendar.getByRole('button', { name: /^20 / }).click();
  await calendar.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  expect(candidate.availableFrom).toBe(`${nextYear}-03-20`);
  const again = await alerts.openCalendar();
  await expect(again.getByRole('gridcell', { selected: true })).toHaveText('20');
});
