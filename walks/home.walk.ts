/*
 * Takes a visitor from the home screen to the job search, and checks that the choices made there
 * are remembered or, when saving them fails, that the home screen stays. `HomeScreen` fills in the
 * fields, and `search` hands over the board on which the results are compared with the jobs in the
 * platform's world.
 */
import { HomeScreen } from './screens/home.ts';
import { checkAccessibility, expect, test } from './walk.ts';

test('a visitor finds jobs from the home screen, which begins with them the next time', async ({
  page,
  platform,
}) => {
  // A small phone, on which who comes back sees the way in, too.
  await page.setViewportSize({ width: 360, height: 640 });
  const home = await HomeScreen.open(page);
  await expect(page.getByRole('button', { name: 'Login' })).toBeInViewport({ ratio: 1 });
  await checkAccessibility(page);
  // Only what every start asks for.
  expect(platform.count(/master|preference|filter/)).toBe(0);
  // The search needs a career field, a profession and a state. The button is checked with none and
  // with two of them chosen, and works with all three.
  await expect(home.searchButton).toBeDisabled();

  await home.choose('Career Field', 'Nursing');
  await home.choose('Profession', 'Registered Nurse');
  await expect(home.searchButton).toBeDisabled();
  await home.choose('State', 'Select All');
  const search = await home.search();
  await expect(page).toHaveURL(/\/job\?refer=home$/);
  // The expected number is counted from the world, so other sample jobs don't break the walk.
  const travel = platform.world.jobs.filter(
    ({ professionId, jobTypeId }) => professionId === 1 && jobTypeId === 'TRAVEL',
  );
  await expect(search.results).toHaveText(`${travel.length} Results`);
  await expect(search.jobs).toHaveCount(20);
  // Read as visible text, and compared as such below, because `textContent` could differ for the
  // same card.
  const travelJob = await search.jobs.first().innerText();
  await search.choose('Staff');
  await expect(search.jobs.first()).not.toHaveText(travelJob, { useInnerText: true });
  await page.goBack();
  await home.search();
  // “Staff” was chosen before going back. A new search from the home screen begins with “Travel”
  // all the same.
  await expect(search.tab('Travel')).toHaveAttribute('aria-pressed', 'true');

  await HomeScreen.open(page);
  await expect(home.field('Career Field')).toHaveText('Nursing');
  await expect(home.field('State')).toHaveText(/selected$/);
  await expect(home.searchButton).toBeEnabled();
});

test('a search that could not be saved says so and can be tried again', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/500/);
  const home = await HomeScreen.open(page);
  await home.choose('Career Field', 'Physicians');
  // Physicians choose a specialty where others choose a profession.
  await home.choose('Specialty', 'Physician');
  await home.choose('State', 'Texas');
  // An empty title and text leave the app with nothing to quote, so it has to bring a message of
  // its own.
  platform.disturb.refuseNext(/POST .*jobs\/preferences/, 500, '', '');
  await home.search();
  await expect(page.getByText('An error has occurred, please try again.')).toBeVisible();
  await expect(page).toHaveURL(/\/home$/);
});
