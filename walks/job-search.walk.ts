/*
 * Walks through the job list as visitor and as candidate: its pages, job types, criteria, and the
 * way back to it. The world is arranged first, with a known number of jobs or a stored search, and
 * the expected figures are taken from it. To test the order of events, a walk holds an answer,
 * acts on the screen meanwhile, then lets the answer go and looks at what has won. Refusals work
 * alike, and have to be set before the request they are meant for.
 */
import type { Page } from '@playwright/test';
import type { World } from '../sandbox/world.ts';
import type { JobPreferenceRecord } from '../src/app/core/preference/job-preference.ts';
import { JobFilters } from './screens/job-filters.ts';
import { JobSearch } from './screens/job-search.ts';
import { LoginScreen } from './screens/login.ts';
import { Shell } from './screens/shell.ts';
import { checkAccessibility, expect, hold, loseNetwork, settle, test } from './walk.ts';

/**
 * Both conditions count, as travel jobs exist apart from the career. The walks use this to reckon
 * how many results the list should announce.
 */
const isTravelNurse = (job: World['jobs'][number]) =>
  job.offeringId === 'NURSING' && job.jobTypeId === 'TRAVEL';

/** Leaves so many travel jobs for nurses; all other jobs stay. */
function keepTravelJobs({ jobs }: World, count: number): void {
  // If there are fewer than count, they simply all stay.
  const travel = jobs.filter(isTravelNurse).slice(0, count);
  // Changes the array in place, so whoever holds it sees the new content. The arguments are worked
  // out before anything is removed, which is why the second filter still finds the other jobs.
  // Travel jobs for nurses end up in front.
  jobs.splice(0, Infinity, ...travel, ...jobs.filter((job) => !isTravelNurse(job)));
}

/** What the candidate for travel jobs searches by. */
function searchTravelJobs(world: World, criteria: JobPreferenceRecord): void {
  // The criteria come last and so win over the defaults: with jobTypes for Staff, Travel is gone.
  // Each call replaces the whole stored search, and criteria from an earlier call don't survive.
  const preference: JobPreferenceRecord = {
    offerings: [{ value: 'NURSING', label: 'Nursing' }],
    jobTypes: [{ value: 'TRAVEL', label: 'Travel' }],
    ...criteria,
  };
  const candidate = world.candidateNamed('travel@carrowmede.test');
  if (candidate) {
    candidate.preference = { searchRequest: JSON.stringify(preference), schedulerJson: '{}' };
  }
}

/** What the platform says of the search by which somebody was here last. */
const savedSearch = /jobs\/preferences\?/;

/** Signs in, and lets the home screen fetch all that it wants. */
async function restAtHome(page: Page): Promise<void> {
  // The first requests after signing in must be over before a walk changes the stored search or
  // holds an answer. Otherwise it might catch a request of the home screen instead of one from the
  // job list.
  await LoginScreen.enter(page, 'travel@carrowmede.test');
  await expect(page.getByText('Manage My Profile')).toBeVisible();
  await settle(page);
}

test('a visitor goes through all travel jobs, then looks at staff jobs', async ({
  page,
  platform,
}) => {
  // Arranged before the list opens. With 45 jobs and pages of 20, the list must grow from 20 to 40
  // to 45, so the last page is a short one.
  keepTravelJobs(platform.world, 45);
  const search = await JobSearch.open(page);
  await expect(search.results).toHaveText('45 Results');
  await expect(search.jobs).toHaveCount(20);
  await checkAccessibility(page);

  await search.scrollToEnd();
  await expect(search.jobs).toHaveCount(40);
  await search.scrollToEnd();
  await expect(search.jobs).toHaveCount(45);
  // Three pages of jobs were loaded, but the lists of choices were fetched once.
  expect(platform.count(/master\/jobs\/preference\/filter/)).toBe(1);
  expect(platform.count(/filter\/professions\/specialties/)).toBe(1);

  await search.choose('Staff');
  await expect(search.results).not.toHaveText('45 Results');
  // Pay by the year tells a staff job from a travel job, so it shows that the cards have changed
  // and not merely the tab.
  await expect(search.jobs.first()).toContainText('/YR');
  // Who only looks at the filters comes back to the same jobs.
  await page.getByRole('button', { name: 'All filters' }).click();
  const filters = new JobFilters(page);
  // Leaving the form without a change must not throw the list back to the type of job it began
  // with.
  await filters.goBack();
  await expect(search.tab('Staff')).toHaveAttribute('aria-pressed', 'true');
  // So does who narrows them down, and names no other type of job.
  await page.getByRole('button', { name: 'All filters' }).click();
  await filters.button('Nights').click();
  await filters.findJobs();
  await expect(search.chip('Shift (1)')).toBeVisible();
  await expect(search.tab('Staff')).toHaveAttribute('aria-pressed', 'true');
  // Taken away again, so that the part on Per Diem isn't narrowed to one shift.
  await search.removeCriterion('Shift');

  await search.choose('Per Diem');
  // Per Diem lists facilities instead of jobs. A facility that has travel jobs too offers them by
  // a button, and these open in a view of their own.
  const offer = search.facilities.getByRole('button', { name: 'Travel' }).first();
  await offer.click();
  const others = page.locator('app-other-type-job');
  await expect(others.locator('app-job-card').first()).toBeVisible();
});

test('a page that failed can be asked for again, and none is skipped', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/500 POST .*highestpaid/);
  keepTravelJobs(platform.world, 45);
  const search = await JobSearch.open(page);
  await expect(search.jobs).toHaveCount(20);
  // Set after the first page has arrived, so that it hits the second.
  platform.disturb.refuseNext(/highestpaid/, 500);
  await search.scrollToEnd();
  await search.tryAgain();
  // Exactly 40 shows that the second page was asked for again. Had the list moved on to the third,
  // it would have 20 and 5, thus 25 jobs.
  await expect(search.jobs).toHaveCount(40);
  await search.scrollToEnd();
  await expect(search.jobs).toHaveCount(45);
});

test('a list whose first page was lost with the network goes on to its end', async ({
  context,
  page,
  platform,
}) => {
  platform.expectErrors(/ERR_/, /module/);
  keepTravelJobs(platform.world, 45);
  // In place before the address is opened, so that it meets the very first page, and once only.
  await page.route(/highestpaid/, loseNetwork, { times: 1 });
  await page.goto('/job');
  const search = new JobSearch(page);
  await expect(page.getByText('The jobs didn’t load')).toBeVisible();
  // Nothing is tapped after this: the return of the network alone has to bring the list. It must
  // then also go on to its second page.
  await context.setOffline(false);
  await expect(search.jobs).toHaveCount(20);
  await search.scrollToEnd();
  await expect(search.jobs).toHaveCount(40);
});

test('a list that comes too late is not mixed into the next one', async ({ page, platform }) => {
  const search = await JobSearch.open(page);
  await expect(search.jobs).toHaveCount(20);
  // Held after the first 20 jobs are there, so that it is the second page which comes late. The
  // function returned lets it go.
  const answer = await hold(page, /jobs\/highestpaid/);
  // Reckoned from the world, as the number of hot jobs isn't fixed here.
  const hot = platform.world.jobs.filter((job) => isTravelNurse(job) && job.hotJob).length;
  await search.scrollToEnd();
  await search.show('Hot jobs');
  await expect(search.results).toHaveText(`${hot} Results`);
  // The first page has at most 20: with 7 hot jobs it shows 7, with 33 it shows 20.
  await expect(search.jobs).toHaveCount(Math.min(hot, 20));
  answer();
  // Gives the late page time to arrive. Checked at once, the number could be right just because
  // nothing had come yet.
  await settle(page);
  await expect(search.jobs).toHaveCount(Math.min(hot, 20));
});

test('whose own career is not offered finds every type of job all the same', async ({
  page,
  platform,
}) => {
  const candidate = platform.world.candidateNamed('new@carrowmede.test');
  // Must be changed before the sign-in, so that the app gets to know the candidate with this
  // career from the start.
  if (candidate) candidate.offeringId = 'DENTAL';
  await LoginScreen.enter(page, 'new@carrowmede.test');
  const search = await JobSearch.open(page, '/user/job');
  await search.choose('Staff');
  await expect(search.jobs.first()).toContainText('/YR');
});

test('a candidate searches in all states again, also after the next start', async ({
  page,
  platform,
}) => {
  // The state of an existing job is taken, so that the narrowed search finds at least that one.
  const [place] = platform.world.jobs.filter(isTravelNurse);
  searchTravelJobs(platform.world, { orgStates: [{ value: place?.stateId ?? 0, label: 'Home' }] });
  const all = platform.world.jobs.filter(isTravelNurse).length;

  await LoginScreen.enter(page, 'travel@carrowmede.test');
  const search = await JobSearch.open(page, '/user/job');
  await expect(search.chip('States (1)')).toBeVisible();
  // Waits for a job first, because a number that isn't there yet would also differ from the full
  // one.
  await expect(search.jobs.first()).toBeVisible();
  await expect(search.results).not.toHaveText(`${all} Results`);
  await search.removeCriterion('States');
  await expect(search.results).toHaveText(`${all} Results`);

  // Starts the app anew, so the wider search can't come from the memory of the page but must have
  // been saved.
  await page.reload();
  await expect(search.results).toHaveText(`${all} Results`);
  // The career has to appear before the states are looked for: a chip that is absent counts as
  // hidden, also while nothing has loaded.
  await expect(search.chip('Career (1)')).toBeVisible();
  await expect(search.chip(/States/)).toBeHidden();
});

test('the list follows its criteria at once, however long they take to be saved', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/500 POST .*preference/);
  // No job pays that much, so the list is empty until this criterion goes. That makes its removal
  // plain to see.
  searchTravelJobs(platform.world, { weeklyPay: 99_000 });
  await LoginScreen.enter(page, 'travel@carrowmede.test');
  // The quick search of the home screen leads here with a word of its own.
  await page.goto('/user/job?refer=home');
  const search = new JobSearch(page);
  await expect(search.chip('$99000+')).toBeVisible();
  await expect(search.results).toHaveText('0 Results');

  // Keeps the saving unanswered, while the list must already show its 20 jobs and let itself be
  // switched to Staff.
  const answer = await hold(page, /preference\?/);
  await search.removeCriterion('Weekly Pay');
  await expect(search.jobs).toHaveCount(20);
  await search.choose('Staff');
  await expect(search.jobs.first()).toContainText('/YR');

  // Set before the held request goes on, since that is the one to be refused.
  platform.disturb.refuseNext(/POST .*\/preference$/, 500, 'error', 'Not now.');
  answer();
  await expect(page.getByText('Not now.')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  // The refusal brings back the criterion that could not be removed, and nothing else: the type of
  // job tapped in the meantime stays.
  await expect(search.chip('$99000+')).toBeVisible();
  await expect(search.tab('Staff')).toHaveAttribute('aria-pressed', 'true');

  // Ends the holding, so that the second removal is really saved. What it leads to must outlast a
  // visit to the home screen.
  await page.unroute(/preference\?/);
  await search.removeCriterion('Weekly Pay');
  await expect(search.jobs).toHaveCount(20);
  const shell = new Shell(page);
  await shell.openTab('Home');
  await expect(page).toHaveURL(/dashboard/);
  await shell.openTab('Jobs');
  await expect(search.tab('Staff')).toHaveAttribute('aria-pressed', 'true');
  await expect(search.jobs).toHaveCount(20);
});

test('who has changed the search on another phone finds it changed here', async ({
  page,
  platform,
}) => {
  searchTravelJobs(platform.world, {});
  await restAtHome(page);
  // Changed once the app is at rest with the Travel search, as another device would do it. Opening
  // the tab has to ask again, or Travel would still be pressed.
  searchTravelJobs(platform.world, { jobTypes: [{ value: 'PERM', label: 'Staff' }] });
  await new Shell(page).openTab('Jobs');
  const search = new JobSearch(page);
  await expect(search.tab('Staff')).toHaveAttribute('aria-pressed', 'true');
  await expect(search.jobs.first()).toContainText('/YR');
});

test('a job type that is tapped before the preference has come anew stays', async ({
  page,
  platform,
}) => {
  searchTravelJobs(platform.world, {});
  await restAtHome(page);
  // Set up before the tab opens, as the opening sends the request that is to be held.
  const answer = await hold(page, savedSearch);
  await new Shell(page).openTab('Jobs');
  const search = new JobSearch(page);
  await search.choose('Staff');
  // The stored search now has Travel and Texas, while Staff was tapped on the screen. After the
  // answer both must hold: the state comes from the answer, the type of job from the tap.
  searchTravelJobs(platform.world, { orgStates: [{ value: 44, label: 'Texas' }] });
  answer();
  await expect(search.chip('States (1)')).toBeVisible();
  await expect(search.jobs.first()).toContainText('/YR');
  await expect(search.tab('Staff')).toHaveAttribute('aria-pressed', 'true');

  // Another search doesn't stand above the jobs of this one until its own come.
  await page.getByRole('button', { name: 'All filters' }).click();
  const filters = new JobFilters(page);
  await filters.button('Nights').click();
  // Held anew for the search that the form is about to start. Until it is answered, the tabs may
  // stand there but no jobs, as those would belong to the search before.
  const answerLater = await hold(page, savedSearch);
  await filters.findJobs();
  await expect(search.tab('Staff')).toBeVisible();
  await expect(search.jobs).toHaveCount(0);
  answerLater();
  await expect(search.jobs.first()).toBeVisible();
});

test('a criterion that is taken away before the preference has come anew costs no other one', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/500 POST .*preference/);
  searchTravelJobs(platform.world, {
    weeklyPay: 99_000,
    orgStates: [{ value: 44, label: 'Texas' }],
  });
  await restAtHome(page);
  const answer = await hold(page, savedSearch);
  await new Shell(page).openTab('Jobs');
  const search = new JobSearch(page);
  // The list already stands with what the app knew from the home screen, although the answer is
  // still held.
  await expect(search.tab('Travel')).toBeVisible();
  platform.disturb.refuseNext(/candidates\/\d+\/preference/, 500, 'error', 'Not now.');
  await search.removeCriterion('Weekly Pay');
  await expect(page.getByText('Not now.')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  // After the refusal both criteria have to be there, the one that was removed and the one that
  // wasn't touched. Texas would be lost if the removal had started from an empty search.
  await expect(search.chip('$99000+')).toBeVisible();
  await expect(search.chip('States (1)')).toBeVisible();
  // Let go at the very end, so that everything above is seen to work without this answer.
  answer();
});

test('job types that did not load can be asked for again', async ({ page, platform }) => {
  platform.expectErrors(/500 POST .*professions/);
  await LoginScreen.enter(page, 'travel@carrowmede.test');
  await page.route(/filter\/professions/, (route) => route.fulfill({ status: 500 }));
  const search = await JobSearch.open(page, '/user/job');
  // Has to be lifted before trying again, or the second attempt would fail like the first.
  await page.unroute(/filter\/professions/);
  await search.tryAgain();
  await expect(search.tab('Travel')).toHaveAttribute('aria-pressed', 'true');
});

test('a candidate makes a job alert of a search that finds nothing', async ({ page, platform }) => {
  const specialties = [{ value: 101, label: 'Intensive Care Unit' }];
  // The weekly pay rules out every job, and the specialty is there to be found again in the alert.
  searchTravelJobs(platform.world, { specialties, weeklyPay: 99_000 });
  await LoginScreen.enter(page, 'travel@carrowmede.test');
  await page.goto('/user/job');
  const createAlert = page.getByRole('button', { name: 'Create an Alert' });
  await expect(createAlert).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Change Filters' }).click();
  // A look at the filters without a change must lead back to the empty list, with its offer to
  // create an alert.
  await page.locator('app-job-preferences').getByRole('button', { name: 'Back' }).click();
  await createAlert.click();
  await page.getByRole('textbox', { name: 'Name' }).fill('Well paid');
  await page.getByRole('radio', { name: 'Daily' }).check();
  await page.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('button', { name: 'Keep Searching' }).click();
  const alerts = platform.world.candidateNamed('travel@carrowmede.test')?.jobAlerts;
  // The alert has to carry the criteria of the search: the stored pair with the value 101 becomes
  // the plain number in specialtyIds, and the weekly pay is taken over as it is.
  expect(alerts?.find(({ alertName }) => alertName === 'Well paid')).toMatchObject({
    frequencyCode: 'DAILY',
    candidateJobPreferenceDTO: { specialtyIds: [101], weeklyPay: 99_000 },
  });
});

test('a per-diem candidate finds facilities, and hears where the application stands already', async ({
  page,
  platform,
}) => {
  // Which types of job she does is heard late.
  const ownTypes = /employmentPref/;
  // Set before signing in, so that the list opens while the types of job aren't known yet.
  const answer = await hold(page, ownTypes);
  await LoginScreen.enter(page, 'perdiem@carrowmede.test');
  await page.goto('/user/job');
  const search = new JobSearch(page);
  // Told which request is held, so that it can come to rest without that one.
  await settle(page, { held: ownTypes });
  answer();
  await expect(search.tab('Per Diem')).toHaveAttribute('aria-pressed', 'true');
  await expect(search.facilities.first()).toContainText('Estimated Shift Pay');
  await checkAccessibility(page);

  const applied = platform.world.facilities.find(({ clientId }) => clientId === 502);
  // Name and specialty are both needed to pick the card, as either could fit more than one. The
  // world has to know an application there already, which the message after opening confirms.
  const card = search.facilities
    .filter({ hasText: applied?.clientName ?? '' })
    .filter({ hasText: 'Medical-Surgical' });
  await search.openFirst(card);
  await expect(page.getByText('You have already applied to this facility.')).toBeVisible();
});

test('back from a job and from another tab, the list stands where it was left', async ({
  page,
  platform,
}) => {
  test.slow();
  // Installed before the first page is opened, so that the app runs on this clock from its start
  // and can be moved an hour ahead later.
  await page.clock.install();
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  const shell = new Shell(page);
  await shell.openTab('Jobs');
  const search = new JobSearch(page);
  await expect(search.jobs).toHaveCount(20);
  await search.scrollToEnd();
  await expect(search.jobs).toHaveCount(40);
  // Counted from zero, this is the 31st job, which belongs to the second page. The way back is
  // therefore tried from a list that has grown.
  const details = await search.openFirst(search.jobs.nth(30));
  await details.getByRole('button', { name: 'Back' }).click();
  await expect(details).toBeHidden();
  // Closed again by itself, as the card has foretold.
  await search.openFirst(search.jobs.filter({ hasText: 'Applied' }).last());
  // Measured while the message stands open. After closing, the list must not have moved by a
  // single pixel.
  const place = await search.place();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Okay' }).click();
  await expect(details).toBeHidden();
  expect(await search.place()).toBe(place);
  const loaded = platform.count(/highestpaid/);

  await shell.openTab('Home');
  await expect(page).toHaveURL(/dashboard/);
  await shell.openTab('Jobs');
  await expect(search.results).toBeVisible();
  // Asked repeatedly, as the place is restored after the list appears. Less than 20 pixels of
  // difference will do here.
  await expect.poll(async () => Math.abs((await search.place()) - place)).toBeLessThan(20);
  // The 40 jobs must come from what was kept, without another request for the list.
  expect(platform.count(/highestpaid/)).toBe(loaded);

  // Later, these jobs may be gone.
  await shell.openTab('Home');
  // An hour ahead, 60 times 60,000 milliseconds. By then the kept list counts as too old: it
  // starts again with 20 jobs, at the top.
  await page.clock.setFixedTime(Date.now() + 60 * 60_000);
  await shell.openTab('Jobs');
  await expect(search.jobs).toHaveCount(20);
  expect(await search.place()).toBe(0);
});

test('a shared link opens the job above the list', async ({ page, platform }) => {
  const [job] = platform.world.jobs;
  const search = await JobSearch.open(page, `/user/job/${job?.jobId}/details`);
  await expect(page.locator('ion-modal')).toContainText(job?.specialty ?? '');
  await expect(page.locator('ion-modal')).toBeVisible();
  // The list has to load behind the open job, and not wait until that is closed.
  await expect(search.jobs).toHaveCount(20);
  // Closed, it stays closed, though the address still names it.
  await page.goBack();
  // Switching to another type of job afterwards must not open it again either, which the last
  // check of this part makes sure of.
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await search.choose('Staff');
  await expect(search.jobs.first()).toContainText('/YR');
  await expect(page.locator('ion-modal')).toHaveCount(0);

  // As a visitor copies it from the address bar, followed by somebody who is signed in.
  await LoginScreen.enter(page, 'travel@carrowmede.test');
  await page.goto(`/job?jobId=${job?.jobId}`);
  // Someone signed in is led from the visitor's address to the candidate's, and the job named in
  // it has to survive that.
  await expect(page).toHaveURL(/\/user\/job\?jobId=/);
  await expect(page.locator('ion-modal')).toContainText(job?.specialty ?? '');
});
