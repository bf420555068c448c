import { type Locator, type Page, expect } from '@playwright/test';
import { chooseFile } from './choose-file.ts';
import { choose } from './choose.ts';

/** The candidate's references: their list, and the form of one. */
export class ReferencesScreen {
  readonly list: Locator;
  readonly form: Locator;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.list = page.locator('app-references');
    this.form = page.locator('app-reference-add-edit');
  }

  static async open(page: Page): Promise<ReferencesScreen> {
    await page.goto('/user/candidate-profile/reference');
    return new ReferencesScreen(page);
  }

  text(name: string): Locator {
    return this.form.getByRole('textbox', { name, exact: true });
  }

  /** A field whose answer is chosen on a sheet. */
  choice(name: string): Locator {
    return this.form.getByRole('combobox', { name, exact: true });
  }

  get save(): Locator {
    return this.form.getByRole('button', { name: 'Save' });
  }

  async choose(name: string, option: string): Promise<void> {
    await choose(this.choice(name), option);
  }

  async upload(file: { name: string; mimeType: string }): Promise<void> {
    const button = this.form.getByRole('button', { name: 'Upload File' });
    await chooseFile(button, { ...file, buffer: Buffer.from('%PDF-1.4') });
    await expect(this.form.getByText(file.name)).toBeVisible();
  }

  async remove(name: string): Promise<void> {
    await this.list.getByRole('button', { name: `Edit or delete ${name}` }).click();
    await this.#page.getByRole('button', { name: 'Delete', exact: true }).click();
    await this.answer('Yes');
  }

  async answer(name: string): Promise<void> {
    const alert = this.#page.getByRole('alertdialog');
    await alert.getByRole('button', { name, exact: true }).click();
    await expect(alert).toHaveCount(0);
  }
}
