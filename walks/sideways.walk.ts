/*
 * Checks that screens stay usable where there is little height, on a phone lying on its side or a
 * small one. Most checks ask whether a control is wholly in view or how much room is left, after
 * the walk has opened the screen as a person would. The sideways size holds for the whole file,
 * and tests that need another one set it themselves first.
 */
import { CandidateHome } from './screens/candidate-home.ts';
import { LoginScreen } from './screens/login.ts';
import { Shell } from './screens/shell.ts';
import { TimecardList } from './screens/timecards.ts';
import { expect, test } from './walk.ts';

const sideways = { width: 844, height: 390 };
test.use({ viewport: sideways });

test('a shift is entered on a phone that lies on its side', async ({ page }) => {
  await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
  await new Shell(page).openTab('Timecards');
  const timecard = await new TimecardList(page).open(0);
  await timecard.day(/^Mon/).click();
  await timecard.time('Time In').click();
  // A ratio of 1 asks for the whole element to be in view, so one that is cut off at the edge
  // fails.
  await expect(timecard.clock.getByText(/ [ap]m$/)).toBeInViewport({ ratio: 1 });
  await expect(timecard.clock.getByRole('button', { name: 'Set' })).toBeInViewport({ ratio: 1 });
  // Closes the clock without taking a time, since enterShift opens it again from the same field.
  await timecard.clock.getByRole('button', { name: 'Close' }).click();
  await timecard.enterShift('19:00', '07:30', '00:30', '01:00');
  await timecard.tap('Save Progress');
  // From 19:00 to 07:30 the next morning is 12.5 hours, and the lunch from 00:30 to 01:00 takes
  // off half an hour.
  await expect(timecard.total('Regular')).toHaveText('12.00');
});

test('a search leaves its jobs room and keeps what narrows it in reach', async ({ page }) => {
  await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
  await new Shell(page).openTab('Jobs');
  const search = page.locator('app-job-search');
  for (const name of ['Staff', 'All filters']) {
    const button = search.locator('ion-header').getByRole('button', { name });
    await expect(button).toBeInViewport({ ratio: 1 });
  }
  const list = await search.locator('ion-content').boundingBox();
  // The jobs must get more than half the height, here more than 195 of 390 pixels. A list without
  // a box gives undefined, which fails too.
  expect(list?.height).toBeGreaterThan(sideways.height / 2);
});

test('a calendar keeps its buttons in reach when the phone is turned', async ({ page }) => {
  // Starts upright, so that the calendar is already open when the phone is turned.
  await page.setViewportSize({ width: 390, height: 844 });
  await CandidateHome.open(page, 'travel');
  await page.goto('/user/candidate-profile/personalInformation');
  await page.locator('app-date-field').getByRole('combobox').first().click();
  const calendar = page.getByRole('dialog', { name: 'When can you start?' });
  await expect(calendar).toBeVisible();
  await page.setViewportSize(sideways);
  await expect(calendar.getByRole('button', { name: 'Save' })).toBeInViewport({ ratio: 1 });
});

for (const [where, viewport] of [
  ['on its side', sideways],
  ['that is small', { width: 320, height: 568 }],
] as const) {
  // The place is part of the title because each test in a file needs a title of its own.
  test(`a form that takes the room of the tabs leads back to the row that was tapped, on a phone ${where}`, async ({
    page,
  }) => {
    await page.setViewportSize(viewport);
    await CandidateHome.open(page, 'travel');
    await page.goto('/user/candidate-profile/licenses');
    const last = page.locator('app-license .entry').last();
    const tabs = page.getByRole('navigation', { name: 'Main' });
    // The list is at its very end then.
    await last.evaluate((row) => row.scrollIntoView({ block: 'start' }));
    // Measured after the scrolling and before the tap, as the position to come back to.
    const place = await last.boundingBox();
    await last.click();
    await expect(tabs).toBeHidden();
    await page.getByRole('button', { name: 'Cancel' }).click();
    await expect(tabs).toBeVisible();
    // Compares position and size exactly, so a list that has moved by a single pixel fails. The
    // tabs must be back first, since they take room from the list.
    expect(await last.boundingBox()).toEqual(place);
  });
}
