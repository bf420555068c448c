import type { Page } from '@playwright/test';

/** Takes a day of an earlier month in the calendar that is open at the present one. */
export async function chooseEarlierDay(page: Page, monthsBack: number, day: number): Promise<void> {
  const calendar = page.locator('app-pop-calender');
  for (let month = 0; month < monthsBack; month++) {
    await calendar.getByRole('button').first().click();
  }
  await calendar.getByRole('button', { name: new RegExp(`^${day} `) }).click();
  await calendar.getByRole('button', { name: 'Save' }).click();
  await calendar.waitFor({ state: 'detached' });
}

/** Takes days of the next month, by their numbers, in the calendar that is open. */
export async function chooseDays(page: Page, ...days: readonly string[]): Promise<void> {
  const calendar = page.locator('app-pop-calender');
  await calendar.getByRole('button').nth(1).click();
  for (const day of days) {
    await calendar.getByRole('button', { name: new RegExp(`^${day} `) }).click();
  }
  await calendar.getByRole('button', { name: 'Save' }).click();
  await calendar.waitFor({ state: 'detached' });
}
