/*
 * Checks the lists of jobs that a candidate or visitor keeps coming back to: the board of matches,
 * the favorites and the applications. Each test prepares the platform's world, opens a list, and
 * compares what the page shows with that world or with the number of requests sent. Figures are
 * read before an action and compared afterwards, so the tests depend on the change and not on
 * fixed totals.
 */
import { JobDetails } from './screens/job-details.ts';
import { JobFilters } from './screens/job-filters.ts';
import { JobSearch } from './screens/job-search.ts';
import { LoginScreen } from './screens/login.ts';
import { Shell } from './screens/shell.ts';
import { checkAccessibility, expect, test } from './walk.ts';

/**
 * A saved search as the platform keeps it, with both parts as JSON texts inside the object. The
 * specialty names its profession by id: 1 is the registered nurse listed above it.
 */
const intensiveCare = {
  searchRequest: JSON.stringify({
    offerings: [{ value: 'NURSING', label: 'Nursing' }],
    professions: [{ value: 1, label: 'Registered Nurse' }],
    specialties: [{ value: 13, label: 'Intensive Care Unit', professionId: 1 }],
    jobTypes: [{ value: 'TRAVEL', label: 'Travel' }],
  }),
  schedulerJson: JSON.stringify({ offeringIds: ['NURSING'] }),
};

test('a notification’s matches and the selection of the agency stand on one board', async ({
  page,
  platform,
}) => {
  // The preference has to be in place before the sign-in, because the board builds its criteria
  // from it.
  const candidate = platform.world.candidates.find((each) => each.userName.startsWith('travel'));
  if (candidate) candidate.preference = intensiveCare;
  const board = new JobSearch(page);
  const shell = new Shell(page);
  await LoginScreen.enter(page, 'travel@carrowmede.test');
  // The same page serves both cases. The query makes it show the matches of one notification, and
  // without it the agency's selection appears.
  await page.goto('/user/matchingjobs?fromNotification=true&notificationId=70001');
  await expect(shell.title('New Job Matches')).toBeVisible();
  await expect(board.jobs.first()).toBeVisible();
  await page.getByRole('button', { name: 'All filters' }).click();
  await new JobFilters(page).goBack();
  // The way through the filters must not turn the notification's matches into the general
  // selection.
  await expect(shell.title('New Job Matches')).toBeVisible();

  await page.goto('/user/matchingjobs');
  await expect(shell.title('Selected Jobs')).toBeVisible();
  // Matches any number in the brackets, so the button is still found after its count has changed.
  const all = page.getByRole('button', { name: /^Highest Pay \(\d+\)$/ });
  const before = await all.textContent();
  await expect(board.jobs.first()).toContainText('Intensive Care Unit - Travel');
  // Remembers how often this list was asked for. The same number after returning proves that it
  // came from memory.
  const loaded = platform.count(/highestpaid/);
  const hot = page.getByRole('button', { name: /^Hot Jobs \(/ });
  await hot.click();
  await expect(board.jobs.first()).toContainText('Hot Job');
  // What was loaded before is there at once.
  await all.click();
  await expect(board.jobs.nth(1)).toBeVisible();
  expect(platform.count(/highestpaid/)).toBe(loaded);
  await checkAccessibility(page);
  // Taking off the specialty widens the search but keeps the profession above it. Both steps are
  // seen in the count on the button, which has to change each time.
  await board.removeCriterion('Specialty');
  await expect(board.chip(/^Specialty/)).toBeHidden();
  await expect(board.chip(/^Profession/)).toBeVisible();
  await expect(all).not.toHaveText(before ?? '');
  const travel = await all.textContent();
  await board.removeCriterion('Job Type');
  await expect(all).not.toHaveText(travel ?? '');

  // The next page of a list that was left holds up no other one.
  await hot.click();
  await expect(board.jobs).toHaveCount(20);
  await all.click();
  await expect(board.jobs).toHaveCount(20);
  let isHeld = false;
  // The handler notes the request and never answers it, so this list goes on waiting for its next
  // page. Requests for the other list don't match and pass.
  await page.route(/highestpaid/, () => void (isHeld = true));
  // A list that has just been chosen begins at its top, whoever scrolls meanwhile.
  const scrollUntil = (isThere: () => boolean | Promise<boolean>) =>
    expect.poll(() => board.scrollToEnd().then(isThere)).toBe(true);
  // Scrolling is repeated until the request for the next page has really gone out. Switching
  // earlier would leave nothing pending to test.
  await scrollUntil(() => isHeld);
  await hot.click();
  // More than 20 cards means that a second page has arrived here while the first list still waits
  // for its own.
  await scrollUntil(async () => (await board.jobs.count()) > 20);
});

test('a visitor finds a marked job again, hears when it is gone, and forgets it with a tap', async ({
  page,
  platform,
}) => {
  const search = await JobSearch.open(page);
  // The name on the card is used to find the same job in the details and later among the
  // favorites.
  const clientName = (await search.jobs.first().getByRole('paragraph').first().textContent()) ?? '';
  const details = await JobDetails.openFrom(search, { page, job: { clientName } });
  await details.button('Favorite').click();
  await details.button('Back').click();
  await new Shell(page).choose('Favorites');
  const cards = page.locator('app-favourite-jobs app-job-card');
  await expect(cards).toHaveCount(1);
  await expect(cards).toContainText(clientName);
  await cards.getByRole('heading').getByRole('button').click();
  // The mark is shown in the details too, not just in the list of favorites.
  await expect(details.button('Favorite')).toHaveAttribute('aria-pressed', 'true');
  await details.button('Back').click();

  platform.expectErrors(/404 GET .*jobs/);
  // Empties the array in place, so that the platform has no jobs left while the visitor's
  // favorites still name one.
  platform.world.jobs.splice(0);
  await cards.getByRole('heading').getByRole('button').click();
  const notice = page.getByRole('alertdialog').filter({ hasText: 'no longer available' });
  await notice.getByRole('button').click();
  await expect(details.sheet).toHaveCount(0);
  // The card of the vanished job stays until the visitor removes it. Being told that it is gone
  // doesn't take it off the list.
  await cards.getByRole('button', { name: 'Remove from favorites' }).click();
  await expect(page.getByText('No favorite jobs!')).toBeVisible();
});

test('who has marked nothing reads so, in whichever way the platform says it', async ({ page }) => {
  await LoginScreen.enter(page, 'new@carrowmede.test');
  // Each round loads the page anew, so the list is asked for again and has to end in the same
  // words.
  for (let way = 0; way < 3; way++) {
    await page.goto('/user/favourite-jobs');
    await expect(page.getByText('No favorite jobs!')).toBeVisible();
  }
  await page.getByRole('button', { name: 'Job Board' }).click();
  await expect(page).toHaveURL(/\/user\/job$/);
});

test('a candidate takes two applications back at once', async ({ page, platform }) => {
  const candidate = platform.world.candidates.find((each) => each.userName.startsWith('travel'));
  // Counted before anything is withdrawn, as the base for both comparisons at the end.
  const applied = candidate?.submittals.length ?? 0;
  await LoginScreen.enter(page, 'travel@carrowmede.test');
  await page.goto('/user/applied-jobs');
  const ticks = page.locator('app-favourite-jobs').getByRole('checkbox', { name: 'Select' });
  await expect(ticks).toHaveCount(applied);
  await ticks.first().click();
  await ticks.nth(1).click();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Withdraw' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  // With five applications, say, three have to remain. The page is checked first, which also gives
  // the platform time to finish before its own record is read.
  await expect(ticks).toHaveCount(applied - 2);
  expect(candidate?.submittals).toHaveLength(applied - 2);
});
