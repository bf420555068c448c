import type { Locator, Page } from '@playwright/test';
import { chooseDays } from './calendar.ts';
import { chooseFile } from './choose-file.ts';
import { FormScreen } from './form.ts';

/** The list of credentials or licences and its form, as screens of the profile or as sheets above a job. */
export class CredentialsScreen extends FormScreen {
  readonly list: Locator;
  readonly rows: Locator;

  constructor(page: Page, kind: 'certifications' | 'license') {
    super(page, `app-${kind}-add-edit`);
    this.list = page.locator(`app-${kind}`);
    this.rows = this.list.locator('app-entry-row');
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
    return this.page.locator('app-select-modal');
  }

  /** The 15th of the next month. */
  async chooseExpiration(): Promise<void> {
    await this.form.getByRole('combobox', { name: /^Expiration/ }).click();
    await chooseDays(this.page, '15');
  }

  async attach(name: string, mimeType = 'application/pdf'): Promise<void> {
    const button = this.form.getByRole('button', { name: 'Upload File' });
    await chooseFile(button, { name, mimeType, buffer: Buffer.from('%PDF-1.4') });
  }

  async answer(name: string): Promise<void> {
    await this.page.getByRole('alertdialog').getByRole('button', { name, exact: true }).click();
  }
}
