import type { Page } from '@playwright/test';

/** Takes days of the next month, by their numbers, in the calendar that is open. */
export async function chooseDays(page: Page, ...days: readonly string[]): Promise<void> {
  const calendar = page.locator('app-pop-calender');
  await calendar.getByRole('button').nth(1).click();
  for (const day of days) {
    await calendar.getByRole('button', { name: new RegExp(` ${day}, `) }).click();
  }
  await calendar.getByRole('button', { name: 'Save' }).click();
  await calendar.waitFor({ state: 'detached' });
}
