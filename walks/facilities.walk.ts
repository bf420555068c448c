/*
 * Follows visitors and per diem nurses through facilities: paging through lists, filtering shifts,
 * marking interest, and making an alert of a filter. The tests steer the sandbox while the page is
 * open, by delaying or refusing answers, holding a request back, or adding records. Several checks
 * expect that something is absent; they come after a check that the list has content, since an
 * empty list would satisfy them too. Nurses sign in through a shared helper, while visitors start
 * on the public list.
 */
import type { Page, Route } from '@playwright/test';
import { JobSearch } from './screens/job-search.ts';
import { LoginScreen } from './screens/login.ts';
import { FacilitySheet, OwnFacilities, ShiftFilters, ShiftList } from './screens/per-diem.ts';
import { checkAccessibility, expect, test } from './walk.ts';

const nurse = 'perdiem@carrowmede.test';

async function signIn(page: Page): Promise<void> {
  const login = await LoginScreen.open(page);
  await login.signIn(nurse);
  // Callers load other addresses right after this, so the sign-in has to be finished first.
  await expect(page).toHaveURL(/dashboard/);
}

test('a visitor scrolls through the facilities, and looks closely at one', async ({ page }) => {
  test.slow();
  const list = await ShiftList.open(page);
  await checkAccessibility(page);
  await expect(list.facilities).toHaveCount(20);
  // Bringing the last card into view is what makes the list fetch its next 20.
  await list.facilities.last().scrollIntoViewIfNeeded();
  await expect(list.facilities).toHaveCount(40);

  // Counted from zero, this is the 31st card, so it belongs to the second batch and not to the one
  // loaded at first.
  const card = list.facilities.nth(30);
  await card.scrollIntoViewIfNeeded();
  const facility = await list.openFacility(card);
  await expect(facility.sheet.getByText('Available Shifts:')).toBeVisible();
  await facility.show('Unit');
  await expect(facility.sheet.getByText('Patient Ratio')).toBeVisible();
  await facility.show('Facility');
  await expect(facility.sheet.getByRole('region', { name: 'Map' })).toBeVisible();
  await checkAccessibility(page);
});

test('a visitor’s filter holds as soon as the list is seen again', async ({ page, platform }) => {
  const list = await ShiftList.open(page);
  // Slows the answers down before the filter is set, so that going back doesn't depend on a quick
  // platform.
  platform.disturb.delay = 300;
  const filters = await list.openFilters();
  await filters.choose('Career Field', 'Nursing');
  await filters.choose('States', 'Arizona');
  await expect(filters.row('States')).toContainText('Arizona');
  // Leaves without "Find Shifts": the filter has to hold all the same.
  await filters.goBack();
  // The first card must be from Arizona before the others are counted, since a list without cards
  // has none from elsewhere either.
  await expect(list.facilities.first()).toContainText(', AZ');
  await expect(list.facilities.filter({ hasNotText: ', AZ' })).toHaveCount(0);

  platform.disturb.delay = 0;
  await list.openFilters();
  await filters.chooseCity('Tucson');
  await filters.button('Find Shifts').click();
  await expect(list.facilities.first()).toContainText('Tucson, AZ');
  await expect(list.facilities.filter({ hasNotText: 'Tucson, AZ' })).toHaveCount(0);

  await list.openFilters();
  await filters.button('Reset').click();
  await expect(filters.row('States')).not.toContainText('Arizona');
  await filters.button('Find Shifts').click();
  // After the reset one card from another state is enough to show that the filter is gone.
  await expect(list.facilities.filter({ hasNotText: ', AZ' }).first()).toBeVisible();
});

test('a visitor’s interest in a facility outlives the sign-in, and then it is done with', async ({
  page,
  platform,
}) => {
  const marked = /preferredClients\/\d+\/preferred$/;
  // The route handler only hands the request over and doesn't answer it. The request therefore
  // hangs until the test continues it, which leaves time to see the loading indicator.
  const marking = Promise.withResolvers<Route>();
  await page.route(/preferredClients\/\d+\/preferred\b/, (route) => marking.resolve(route), {
    times: 1,
  });
  // Until now she has worked otherwise: the app adds per diem on the way.
  Object.assign(platform.world.candidateNamed(nurse) ?? {}, { employmentTypeIds: ['TRAVEL'] });
  const list = await ShiftList.open(page);
  const card = list.facilities.filter({ hasText: 'Rincon Hills Hospital' }).first();
  let facility = await list.openFacility(card);
  await facility.interested.click();
  await page.locator('app-apply-popup').getByRole('button', { name: 'Login' }).click();
  await new LoginScreen(page).signIn(nurse);

  // Nobody clicks "interested" again after the sign-in: the app has to send the request by itself,
  // from what the visitor chose before.
  const call = await marking.promise;
  await expect(page.locator('ion-loading')).toBeVisible();
  await call.continue();
  await expect(page.getByText("Let's Get Started!")).toBeVisible();
  await expect(facility.name).toHaveText('Rincon Hills Hospital');
  await page.getByRole('button', { name: 'GO!' }).click();
  await expect(facility.sheet).toBeHidden();
  // Exactly one marking, though the interest was carried across the sign-in.
  expect(platform.count(marked)).toBe(1);

  await page.locator('ion-modal').getByRole('button', { name: 'Back' }).click();
  const search = new JobSearch(page);
  const other = search.facilities.filter({ hasText: 'Mill Bridge Medical Center' }).first();
  await other.getByRole('heading').getByRole('button').click();
  facility = new FacilitySheet(page);
  await expect(facility.interested).toBeEnabled();
  // Opening another facility must not send the remembered interest once more, so the count is
  // still one.
  expect(platform.count(marked)).toBe(1);
});

test('a nurse sees how far the file is at each of the own facilities', async ({
  page,
  platform,
}) => {
  await signIn(page);
  platform.expectErrors(/\/facilities\?/);
  // Refuses just the first load, so "try again" gets a proper answer.
  platform.disturb.refuseNext(/\/facilities$/, 500);
  const own = await OwnFacilities.open(page);
  await expect(own.message('Your facilities didn’t load')).toBeVisible();
  await own.tryAgain();
  await expect(own.rows.first()).toContainText('100% Compliant');
  await own.show('Locked');
  await expect(own.rows.first()).toContainText('65% Compliant');
  await checkAccessibility(page);

  // Who has worked for fifteen years finds the last one, too.
  const { complianceFiles } = platform.world;
  const complete = complianceFiles.filter((each) => each.facility?.clientId === 504);
  // The filter made a separate array, so pushing doesn't lengthen what is being pushed. With one
  // matching file, 60 rounds make 61, more than one page of 50.
  for (let count = 0; count < 60; count++) complianceFiles.push(...complete);
  await own.show('Unlocked');
  await expect(own.rows).toHaveCount(50);
  await own.rows.last().scrollIntoViewIfNeeded();
  // Asks for more than 60 instead of an exact number, and polls because the second page arrives
  // some time after the scrolling.
  await expect.poll(() => own.rows.count()).toBeGreaterThan(60);

  // A platform without further pages sends the first one again, for as long as anybody asks.
  await page.route(/\/facilities\?/, async (route) => {
    // Turns a request for a later page, such as "start":50, into one for "start":0. A request
    // without a body is treated as an empty text.
    const postData = (route.request().postData() ?? '').replace(/"start":\d+/, '"start":0');
    await route.continue({ postData });
  });
  // Switching away and back makes the list load anew, now with the rewritten requests in place.
  await own.show('Locked');
  await own.show('Unlocked');
  await expect(own.rows).toHaveCount(50);
  await own.rows.last().scrollIntoViewIfNeeded();
  // The app has to notice that the repeated page brings nothing new: it stops loading, and the 50
  // rows aren't doubled.
  await expect(own.message('Loading more data')).toBeHidden();
  await expect(own.rows).toHaveCount(50);
});

test('a facility that takes nobody new says so', async ({ page, platform }) => {
  platform.expectErrors(/\/unlock\//);
  await signIn(page);
  await page.goto('/user/job?fromPerDiem=true');
  const search = new JobSearch(page);
  await search.facilities.first().waitFor();
  const institute = search.facilities.filter({ hasText: 'Front Range Heart Institute' }).first();
  // `isVisible` answers at once without waiting, so each round scrolls a little further. If the
  // facility never turned up, only the time limit of the test would end this.
  while (!(await institute.isVisible())) await search.scrollToEnd();
  await institute.getByRole('heading').getByRole('button').click();
  const facility = new FacilitySheet(page);
  await facility.interested.click();
  await expect(page.getByText('does not currently match their requirements')).toBeVisible();
  await page.getByRole('button', { name: 'Okay' }).click();
  // The refusal isn't final for the page: the nurse can press the button again.
  await expect(facility.interested).toBeEnabled();
});

test('a nurse makes an alert of her shift filter', async ({ page, platform }) => {
  await signIn(page);
  await page.goto('/user/per-diem/shift-preferences');
  const filters = new ShiftFilters(page);
  await filters.choose('Career Field', 'Nursing');
  // A career field alone isn't enough for an alert.
  await expect(filters.button('Create Alert')).toBeDisabled();
  await filters.choose('States', 'Illinois');
  await filters.row('Shift Date').click();
  const calendar = page.locator('app-pop-calender');
  await calendar.getByRole('button').nth(1).click();
  await calendar.getByRole('button', { name: /^12 / }).click();
  await calendar.getByRole('button', { name: 'Save' }).click();
  // The spaces and the comma make sure that the day is meant, and not a 12 inside a longer number.
  await expect(filters.row('Shift Date')).toContainText(' 12, ');
  await checkAccessibility(page);

  await filters.button('Create Alert').click();
  const sheet = page.locator('app-notification-frequency-modal');
  await sheet.getByRole('textbox').fill('Near home');
  await sheet.getByRole('radio', { name: 'Daily' }).click();
  await sheet.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('button', { name: 'View My Alerts' }).click();
  await expect(page.locator('app-my-alerts').getByText('Near home')).toBeVisible();
  await page.goBack();
  // Removed only after the alert has been made. The alert must keep its date, while the search
  // below runs without one.
  await page.getByRole('button', { name: 'Remove the shift date' }).click();
  const savedSearch = platform.world.candidateNamed(nurse)?.preference;
  await filters.button('Find Shifts').click();
  const search = new JobSearch(page);
  await expect(search.facilities.first()).toContainText(', IL');
  await expect(search.facilities.filter({ hasNotText: ', IL' })).toHaveCount(0);
  // What the nurse has saved to look for among all jobs is another matter.
  expect(platform.world.candidateNamed(nurse)?.preference).toEqual(savedSearch);

  // A new alert is appended, so the last one is Near home.
  const alert = platform.world.candidateNamed(nurse)?.jobAlerts.at(-1);
  expect(alert).toMatchObject({ alertName: 'Near home', prnPreference: true });
  // Per diem is expressed by `prnPreference` and not by a job type, hence the empty list. Only the
  // day of the date is compared, as month and year depend on when the test runs.
  expect(alert?.candidateJobPreferenceDTO).toMatchObject({
    jobTypeIds: [],
    offeringIds: ['NURSING'],
    shiftDate: expect.stringMatching(/-12$/),
  });
});
