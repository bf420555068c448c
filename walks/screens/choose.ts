import { expect, type Locator } from '@playwright/test';

type Name = string | RegExp;

/** Taps a field and takes options of the sheet that it opens, after a search where the list is too long. */
export async function choose(
  field: Locator,
  options: Name | readonly Name[],
  { search = '' } = {},
): Promise<void> {
  await field.click();
  const sheet = field
    .page()
    .locator('app-select-modal, app-multi-select, app-autocomplete, app-place-sheet');
  if (search) await sheet.getByRole('searchbox').fill(search);
  for (const name of [options].flat()) {
    // "Select All" is a box above the list.
    const all = sheet.getByRole('checkbox', { name, exact: true });
    await sheet.getByRole('option', { name, exact: true }).or(all).first().click();
  }
  // The chooser of a gap's reason says "Okay".
  await sheet.getByRole('button', { name: /^(Save|Okay)$/ }).click();
  await expect(sheet).toHaveCount(0);
}
