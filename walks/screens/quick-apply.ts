import { expect, type Locator, type Page } from '@playwright/test';
import { chooseFile } from './choose-file.ts';
import { FormScreen } from './form.ts';
import { LoginScreen } from './login.ts';
import { Shell } from './shell.ts';

/** The steps to a quick application, and the sheets behind them. */
export class QuickApplyScreen {
  readonly reference: FormScreen;
  readonly answers: FormScreen;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.reference = new FormScreen(page, 'app-reference');
    this.answers = new FormScreen(page, 'app-application-details');
  }

  /** Signs in and opens the page from the side menu. */
  static async open(page: Page, who: string): Promise<QuickApplyScreen> {
    const login = await LoginScreen.open(page);
    await login.signIn(`${who}@carrowmede.test`);
    await new Shell(page).choose('Quick Links', 'Quick Apply');
    return new QuickApplyScreen(page);
  }

  step(name: string): Locator {
    const heading = this.#page.getByRole('heading', { name, exact: true });
    return this.#page.locator('app-quick-step').filter({ has: heading });
  }

  async expectDone(steps: Readonly<Record<string, boolean>>): Promise<void> {
    for (const [name, isDone] of Object.entries(steps)) {
      const mark = this.step(name).getByRole('img', { name: isDone ? 'Complete' : 'To do' });
      await expect(mark, name).toBeVisible();
    }
  }

  async upload(name: string): Promise<void> {
    const button = this.#page.locator('app-profile').getByRole('button', { name: 'Upload File' });
    const buffer = Buffer.from('%PDF-1.4');
    await chooseFile(button, { name, mimeType: 'application/pdf', buffer });
  }

  async delete(reference: string): Promise<void> {
    await this.#page.getByRole('button', { name: `Edit or delete ${reference}` }).click();
    await this.#page.getByRole('button', { name: 'Delete', exact: true }).click();
  }

  async tap(name: string): Promise<void> {
    const page = this.#page.locator('app-profile');
    await page.getByRole('button', { name, exact: true }).click();
  }

  async confirm(): Promise<void> {
    await this.#page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
  }
}
