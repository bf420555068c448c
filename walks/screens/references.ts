import { expect, type Locator, type Page } from '@playwright/test';
import { chooseFile } from './choose-file.ts';
import { FormScreen } from './form.ts';

/** The candidate's references: their list, and the form of one. */
export class ReferencesScreen extends FormScreen {
  readonly list: Locator;

  constructor(page: Page) {
    super(page, 'app-reference-add-edit');
    this.list = page.locator('app-references');
  }

  static async open(page: Page): Promise<ReferencesScreen> {
    await page.goto('/user/candidate-profile/reference');
    return new ReferencesScreen(page);
  }

  async upload(file: { name: string; mimeType: string }): Promise<void> {
    const button = this.form.getByRole('button', { name: 'Upload File' });
    await chooseFile(button, { ...file, buffer: Buffer.from('%PDF-1.4') });
    await expect(this.form.getByText(file.name)).toBeVisible();
  }

  async remove(name: string): Promise<void> {
    await this.list.getByRole('button', { name: `Edit or delete ${name}` }).click();
    await this.page.getByRole('button', { name: 'Delete', exact: true }).click();
    await this.answer('Yes');
  }

  async answer(name: string): Promise<void> {
    const alert = this.page.getByRole('alertdialog');
    await alert.getByRole('button', { name, exact: true }).click();
    await expect(alert).toHaveCount(0);
  }
}
