import { type Locator, type Page, expect } from '@playwright/test';
import { chooseFile } from './choose-file.ts';
import { choose } from './choose.ts';
import { chooseDays } from './calendar.ts';

/** The list of credentials or licences and its form, as screens of the profile or as sheets above a job. */
export class CredentialsScreen {
  readonly #page: Page;
  readonly list: Locator;
  readonly rows: Locator;
  readonly form: Locator;
  readonly save: Locator;

  constructor(page: Page, kind: 'certifications' | 'license') {
    this.#page = page;
    this.list = page.locator(`app-${kind}`);
    this.rows = this.list.locator('app-entry-row');
    this.form = page.locator(`app-${kind}-add-edit`);
    this.save = this.form.getByRole('button', { name: 'Save' });
  }

  async add(): Promise<void> {
    await this.list.getByRole('button', { name: /^Add / }).click();
  }

  async edit(name: string): Promise<void> {
    await this.rows.getByRole('button', { name }).first().click();
  }

  /** Opens what a field offers. */
  async offer(field: string): Promise<Locator> {
    await this.form.getByRole('combobox', { name: field }).click();
    return this.#page.locator('app-select-modal');
  }

  async choose(field: string, option: string): Promise<void> {
    await choose(this.form.getByRole('combobox', { name: field }), option);
  }

  /** The 15th of the next month. */
  async chooseExpiration(): Promise<void> {
    await this.form.getByRole('combobox', { name: /^Expiration/ }).click();
    await chooseDays(this.#page, '15');
  }

  async attach(name: string, mimeType = 'application/pdf'): Promise<void> {
    const button = this.form.getByRole('button', { name: 'Upload File' });
    await chooseFile(button, { name, mimeType, buffer: Buffer.from('%PDF-1.4') });
  }

  async answer(name: string): Promise<void> {
    await this.#page.getByRole('alertdialog').getByRole('button', { name, exact: true }).click();
  }

  /** Saves, and reads that it is saved. */
  async saveAndLeave(): Promise<void> {
    await this.save.click();
    await expect(this.#page.getByText('Success!')).toBeVisible();
    await this.answer('Ok');
    await expect(this.form).toBeHidden();
  }
}
