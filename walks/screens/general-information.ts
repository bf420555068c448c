import { type Locator, type Page, expect } from '@playwright/test';

/** The form of General Information, as a screen of the profile. */
export class GeneralInformation {
  readonly #page: Page;
  readonly form: Locator;
  readonly radiusSheet: Locator;

  constructor(page: Page) {
    this.#page = page;
    this.form = page.locator('app-general-information');
    this.radiusSheet = page.locator('app-radius-preference-add');
  }

  static async open(page: Page): Promise<GeneralInformation> {
    await page.goto('/user/candidate-profile/personalInformation');
    return new GeneralInformation(page);
  }

  /** A field whose answer is chosen on a sheet. */
  choice(name: string, within = this.form): Locator {
    return within.getByRole('combobox', { name, exact: true });
  }

  text(name: string, within = this.form): Locator {
    return within.getByRole('textbox', { name, exact: true });
  }

  get save(): Locator {
    return this.form.getByRole('button', { name: 'Save' });
  }

  async choose(name: string, option: string, { search = '', within = this.form } = {}) {
    await this.choice(name, within).click();
    const sheet = this.#page.locator('app-select-modal, app-place-sheet');
    if (search) await sheet.getByRole('searchbox').fill(search);
    await sheet.getByRole('option', { name: option, exact: true }).click();
    await sheet.getByRole('button', { name: 'Save' }).click();
    await expect(sheet).toBeHidden();
  }

  /** Saves, and reads that it is saved. */
  async saveAndLeave(): Promise<void> {
    await this.save.click();
    await expect(this.#page.getByText('Your information is now updated.')).toBeVisible();
    await this.#page.getByRole('button', { name: 'Ok' }).click();
    await expect(this.form).toBeHidden();
  }
}
