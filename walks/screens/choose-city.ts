import type { Locator, Page } from '@playwright/test';

/** From the list that opens under the row of a filter: the first place that begins like this. */
export async function chooseCity(page: Page, row: Locator, text: string): Promise<void> {
  await row.click();
  const sheet = page.locator('app-select-modal');
  await sheet.getByRole('searchbox').fill(text);
  await sheet
    .getByRole('option', { name: new RegExp(`^${text}`) })
    .first()
    .click();
  await sheet.getByRole('button', { name: 'Save' }).click();
  await sheet.waitFor({ state: 'detached' });
}
