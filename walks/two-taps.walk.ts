import type { Locator, Page } from '@playwright/test';
import { CandidateHome } from './screens/candidate-home.ts';
import { HomeScreen } from './screens/home.ts';
import { JobSearch } from './screens/job-search.ts';
import { LoginScreen } from './screens/login.ts';
import { ShiftList } from './screens/per-diem.ts';
import { Shell } from './screens/shell.ts';
import { TimecardList } from './screens/timecards.ts';
import { tapTwice } from './thumb.ts';
import { expect, settle, test } from './walk.ts';

/** A place where something else is there after the first tap, and what the app may send once. */
interface Place {
  readonly path: string;
  /** What leads there. */
  readonly open?: readonly RegExp[];
  readonly tap: RegExp;
  readonly sends?: RegExp;
}

const profile = '/user/candidate-profile';
const places: Readonly<Record<string, Place>> = {
  'the next reference': {
    path: '/user/profile',
    open: [/^Edit or delete /],
    tap: /^Delete$/,
    sends: /^DELETE .*reference/,
  },
  'a pin that has just been set': {
    path: '/user/notifications',
    open: [/^Assignments/],
    tap: /^Pin/,
    sends: /^PATCH .*pin$/,
  },
  'a choice that has just been made': {
    path: '/user/submittals',
    tap: /^Top Choice/,
    sends: /^POST .*topchoice$/,
  },
  'the menu under the way back': { path: `${profile}/reference`, tap: /^Back/ },
  'the week below the wheel': {
    path: '/user/timesheet',
    open: [/^Lakeside/, /^Time In/],
    tap: /^Set$/,
  },
};

const control = (page: Page, name: RegExp): Locator =>
  page
    .getByRole('button', { name })
    .or(page.getByRole('checkbox', { name }))
    .filter({ visible: true })
    .first();

test('a second tap at one place never hits what the first one has brought there', async ({
  page,
  platform,
}) => {
  test.slow();
  await CandidateHome.open(page, 'travel');
  const covers = page.locator('ion-alert, ion-menu.show-menu');
  for (const [name, { path, open = [], tap, sends }] of Object.entries(places)) {
    await test.step(name, async () => {
      await page.goto(path);
      for (const each of open) await control(page, each).click();
      await tapTwice(control(page, tap));
      if (sends) await expect.poll(() => platform.count(sends)).toBe(1);
      // Whatever the second tap does would have begun by then.
      await settle(page);
      if (sends) expect(platform.count(sends)).toBe(1);
      await expect(covers).toHaveCount(0);
    });
  }
  expect(platform.count(/^(POST|PUT) .*timesheet/)).toBe(0);
});

test('two quick taps lead two months further', async ({ page }) => {
  await CandidateHome.open(page, 'travel');
  await page.goto(`${profile}/personalInformation`);
  await page.locator('app-date-field').getByRole('combobox').first().click();
  const month = page.getByRole('button', { name: /choose month and year$/ });
  const first = new Date(`1 ${await month.innerText()}`);
  await tapTwice(control(page, /next month$/));
  const third = new Date(first.getFullYear(), first.getMonth() + 2);
  await expect(month).toHaveText(
    third.toLocaleDateString('en-US', { month: 'long', year: 'numeric' }),
  );
});

test('a second tap in a hurry opens no second sheet and removes no second criterion', async ({
  page,
  platform,
}) => {
  const candidate = platform.world.candidateNamed('travel@carrowmede.test');
  const searchRequest = JSON.stringify({
    offerings: [{ value: 'NURSING', label: 'Nursing' }],
    jobTypes: [{ value: 'TRAVEL', label: 'Travel' }],
    orgStates: platform.world.jobs.map(({ stateId, state }) => ({ value: stateId, label: state })),
    professions: platform.world.jobs.map((job) => ({
      value: job.professionId,
      label: job.profession,
    })),
  });
  if (candidate) candidate.preference = { searchRequest, schedulerJson: '{}' };
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await new Shell(page).openTab('Jobs');
  const search = new JobSearch(page);
  await expect(search.jobs.first()).toBeVisible();

  await search.removeInHurry('States');
  await expect(search.chip(/States/)).toBeHidden();
  await expect(search.jobs.first()).toBeVisible();
  await expect(search.chip(/Profession/)).toBeVisible();

  const title = search.jobs.first().getByRole('heading').getByRole('button');
  await title.dblclick();
  await expect(page.locator('ion-modal').first()).toBeVisible();
  await settle(page);
  await expect(page.locator('ion-modal')).toHaveCount(1);
});

test('what is tapped twice is chosen, and nothing beside it', async ({ page }) => {
  const home = await HomeScreen.open(page);
  await home.choose('Career Field', 'Nursing');
  await home.field('Profession').click();
  const option = page.getByRole('option', { name: 'Registered Nurse', exact: true });
  await tapTwice(option);
  await expect(option).toHaveAttribute('aria-selected', 'true');

  const facilities = await ShiftList.open(page);
  await tapTwice(facilities.facilities.first());
  await expect(page.getByText('Available Shifts:')).toBeVisible();

  await CandidateHome.open(page, 'travel');
  await page.goto('/user/my-alerts');
  await control(page, /^Edit/).click();
  const weekly = page.getByRole('radio', { name: 'Weekly' });
  await tapTwice(page.getByText('Weekly', { exact: true }));
  await expect(weekly).toBeChecked();

  await page.goto('/user/timesheet');
  const timecard = await new TimecardList(page).open(0);
  await timecard.time('Time In').click();
  const hour = timecard.clock.getByLabel('Hour');
  const now = Number(await hour.getAttribute('aria-valuetext'));
  const wanted = String(now > 11 ? now - 1 : now + 1).padStart(2, '0');
  await tapTwice(timecard.clock.locator('app-wheel[name=Hour]').getByText(wanted));
  await expect(hour).toHaveAttribute('aria-valuetext', wanted);
});
