/*
 * Follows the keyboard focus through the app, along with what screen readers are told. The tests
 * press keys on focused elements instead of clicking, and after each step they ask where the focus
 * is. The rule behind them is that focus goes to the heading of a new view, returns to the opener
 * when something closes, and moves to a neighbour or heading when its element disappears. Failures
 * are provoked through `platform.disturb`, and the last test covers the cases in which focus must
 * not be moved.
 */
import type { Page } from '@playwright/test';
import { ApplicationsScreen } from './screens/applications.ts';
import { LoginScreen } from './screens/login.ts';
import { NotificationsScreen } from './screens/notifications.ts';
import { ForgotPasswordScreen } from './screens/password.ts';
import { ScheduleScreen } from './screens/schedule.ts';
import { Shell } from './screens/shell.ts';
import { TimecardList } from './screens/timecards.ts';
import { expect, settle, test } from './walk.ts';

/** What is said aloud and not seen. */
const said = (page: Page, text: string) => page.getByRole('status').filter({ hasText: text });

test('a nurse who neither sees nor points hears where she is, and never loses her place', async ({
  page,
  platform,
}) => {
  test.slow();
  const shell = new Shell(page);
  await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
  await expect(shell.title('Hi Maya,')).toBeFocused();

  // Behind all that a page has comes the tab bar.
  await page.getByRole('button', { name: 'Feedback' }).focus();
  // `press` focuses the element before it sends the key, so the whole route works without a
  // pointer.
  await shell.tabs.getByRole('button', { name: 'Timecards' }).press('Enter');
  await expect(shell.title('Time & Earnings')).toBeFocused();
  await expect(page).toHaveTitle(/Time & Earnings$/);
  // A locator is looked up anew at each use. This one therefore still finds the first card after
  // the timecard was opened and closed.
  const first = new TimecardList(page).cards.first().getByRole('button');
  const timecard = await new TimecardList(page).open(0);
  await timecard.day(/^Mon/).press('Enter');
  await timecard.time('Time In').press('Enter');
  await timecard.clock.getByRole('button', { name: 'Set' }).press('Enter');
  // The clock has closed, and focus is back on the field that opened it.
  await expect(timecard.time('Time In')).toBeFocused();
  await timecard.button('Save Progress').press('Enter');
  // A count of exactly one also catches a message that is announced twice.
  await expect(said(page, 'Saved')).toHaveCount(1);
  // Saving takes the pressed button away. Without a new place, focus would fall back to the start
  // of the page.
  await expect(timecard.button('Edit')).toBeFocused();
  await timecard.element.getByRole('button', { name: 'Back', exact: true }).press('Enter');
  await expect(first).toBeFocused();

  await shell.tabs.getByRole('button', { name: 'Home' }).press('Enter');
  await expect(shell.title('Hi Maya,')).toBeFocused();
  const beside = page.getByRole('button', { name: 'Saint Brannock Children’s Hospital' });
  await beside.focus();
  // The card lies beside the visible one. Focusing it has to scroll it in completely, which a
  // ratio of 1 demands.
  await expect(beside).toBeInViewport({ ratio: 1 });
  await page.getByRole('button', { name: /^Notifications/ }).press('Enter');
  const list = new NotificationsScreen(page);
  await list.group('Assignments').press('Enter');
  await expect(list.cards.first()).toBeVisible();
  // Positions count from 0, so the number of cards known so far is also the position of the first
  // new one: after 10 cards, `nth(10)` is the eleventh.
  const known = await list.cards.count();
  await list.loadMore.press('Enter');
  await expect(list.cards.nth(known).getByRole('button').first()).toBeFocused();
  const gone = list.element.getByRole('button', { name: 'Delete Your assignment ends soon' });
  platform.expectErrors(/DELETE .*notification/);
  // Refuses one deletion only. The second press of the same button further down succeeds.
  platform.disturb.refuseNext(/DELETE .*notification/, 400, 'error', 'Not now.');
  await gone.press('Enter');
  const refusal = page.locator('ion-toast');
  await expect(refusal).toContainText('Not now.');
  // The waiting overlay has to be gone first, as focus can return to the button only after it.
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expect(gone).toBeFocused();
  // The message doesn't take the focus by itself, but it is the next stop for Tab. Escape closes
  // it and leads back to the button.
  await page.keyboard.press('Tab');
  await expect(refusal).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(refusal).toHaveCount(0);
  await expect(gone).toBeFocused();
  await gone.press('Enter');
  await expect(said(page, 'Deleted')).toHaveCount(1);
  // The deleted entry can't keep the focus, so it passes to another entry in the list.
  await expect(list.element.getByRole('button', { name: 'View You are booked!' })).toBeFocused();
});

test('a day of the schedule begins at its heading, and the way back leads to it', async ({
  page,
}) => {
  const schedule = await ScheduleScreen.open(page);
  await schedule.button('Availability').press('Enter');
  // Focus is moved into the opened choice first, so that Escape has to bring it back from there.
  await schedule.button('Unavailable').focus();
  await page.keyboard.press('Escape');
  await expect(schedule.button('Unavailable')).toHaveCount(0);
  await expect(schedule.button('Availability')).toBeFocused();
  // The "+" closes with the question that it has opened.
  await schedule.button('Availability').press('Enter');
  await schedule.button('Available').press('Enter');
  await schedule.button('Cancel').press('Enter');
  await expect(schedule.button('Availability')).toBeFocused();

  const day = await schedule.day(1);
  await day.press('Enter');
  await expect(schedule.list.getByRole('heading').first()).toBeFocused();
  await schedule.element.getByRole('button', { name: /^Back/ }).press('Enter');
  // The way back leads to the very day that was opened, not to the start of the calendar.
  await expect(day).toBeFocused();

  // The only shift of its day leaves nothing but the heading.
  await (await schedule.day(4)).press('Enter');
  const requested = schedule.card('Requested');
  // The name has to begin with words, then a date and a time, such as “Monday, 05/04/2026, 07:00
  // AM”. Heard alone, the card still says which shift it is.
  await expect(requested).toHaveAccessibleName(/^\D+, \d\d\/\d\d\/\d{4}, \d\d:\d\d [AP]M/);
  await requested.getByRole('button').press('Enter');
  // It takes the focus a moment after it is there.
  await expect(page.getByRole('alertdialog')).toBeFocused();
  // Focused only after the dialog has had its turn, or the dialog would take the focus away again.
  // The solid outline then shows where it is.
  await schedule.button('No').focus();
  await expect(schedule.button('No')).toHaveCSS('outline-style', 'solid');
  await schedule.answer('Are you sure you want to withdraw your shift?', 'Yes');
  await schedule.write('Reason', 'My sitter is ill.');
  await schedule.button('Submit').press('Enter');
  await schedule.answer('We will let your recruiter know', 'Okay');
  await expect(schedule.list.getByText('No records found')).toBeVisible();
  // The withdrawn card and its button are gone, so the heading is the nearest thing left to hold
  // the focus.
  await expect(schedule.list.getByRole('heading')).toBeFocused();
});

test('the next step of a form begins at its heading', async ({ page, platform }) => {
  await page.goto('/forgot-password');
  const { email } = new ForgotPasswordScreen(page, platform);
  await email.fill('travel@carrowmede.test');
  // Enter sends the form from the field, so the form has to be ready to be sent before the key is
  // pressed.
  await expect(page.getByRole('button', { name: 'Generate Code' })).toBeEnabled();
  await email.press('Enter');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Okay' }).press('Enter');
  await expect(page.getByRole('heading', { name: 'Reset Password' })).toBeFocused();
});

test('Tab stays in the open menu, and Escape means “Cancel”', async ({ page }) => {
  const shell = new Shell(page);
  await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
  await shell.openMenu();
  await page.getByRole('button', { name: 'Log Out' }).focus();
  // The first one may lead to the browser's own bars.
  for (const key of ['Tab', 'Tab', 'Tab']) await page.keyboard.press(key);
  // Focus started on “Log Out” and has come round to the first entry, without stopping on the page
  // behind the menu.
  await expect(shell.menu.getByRole('button').first()).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(shell.menu).toBeHidden();

  const offer = await (await ApplicationsScreen.open(page)).openOffer('Northfield');
  await offer.button('I Decline').press('Enter');
  await expect(offer.answer).toBeVisible();
  await page.keyboard.press('Escape');
  // Escape withdraws the question and leaves the offer open, with focus on the button that had
  // asked it.
  await expect(offer.button('I Decline')).toBeFocused();
});

test('who is through with a field isn’t led back to it, and finds it again by Tab', async ({
  page,
}) => {
  const login = await LoginScreen.open(page);
  await login.email.focus();
  // As an iPhone's "Done" does it: what appears now would bring the keyboard up again.
  await login.email.blur();
  await expect(login.email).toHaveAttribute('aria-invalid', 'true');
  // A check that something is not focused passes at once. Without this wait it would miss a focus
  // that is moved a moment later.
  await settle(page);
  await expect(login.email).not.toBeFocused();

  await login.signIn('travel@carrowmede.test');
  await expect(page).toHaveURL(/dashboard/);
  await page.goto('/user/preferences');
  await page.getByRole('button', { name: 'Pay Package Settings' }).click();
  const allowance = page.getByRole('textbox', { name: 'Travel Allowance' });
  // The emptied field is sent off with Enter, which ends the typing just as “Done” does.
  await allowance.fill('');
  await allowance.press('Enter');
  await settle(page);
  await expect(allowance).not.toBeFocused();
  // One step back and one forward end on the same field only if the browser still knows the place
  // that was left.
  for (const keys of ['Shift+Tab', 'Tab']) await page.keyboard.press(keys);
  await expect(allowance).toBeFocused();
});
