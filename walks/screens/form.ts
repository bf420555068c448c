import { expect, type Locator, type Page } from '@playwright/test';
import { choose } from './choose.ts';

/** A form of the profile, whose answers are typed or chosen on a sheet. */
export class FormScreen {
  protected readonly page: Page;
  readonly form: Locator;

  constructor(page: Page, tag: string) {
    this.page = page;
    this.form = page.locator(tag);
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
    await choose(this.choice(name, within), option, { search });
  }

  /** Saves, and reads that it is saved. */
  async saveAndLeave(told = / now updated\.$/): Promise<void> {
    await this.save.click();
    await expect(this.page.getByText(told)).toBeVisible();
    await this.page.getByRole('button', { name: 'Ok' }).click();
    await expect(this.form).toBeHidden();
  }
}
