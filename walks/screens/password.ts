import type { Locator, Page } from '@playwright/test';
import type { Platform } from '../../sandbox/platform.ts';

/** The way from a forgotten password to a new one. */
export class ForgotPasswordScreen {
  readonly newPassword: Locator;
  readonly #page: Page;
  readonly #platform: Platform;
  readonly email: Locator;

  constructor(page: Page, platform: Platform) {
    this.#page = page;
    this.#platform = platform;
    this.email = page.locator('app-forgot-password').getByRole('textbox', { name: 'Email' });
    this.newPassword = this.#field('New Password');
  }

  /** Sends the address by the keyboard. */
  async askForCode(email: string): Promise<void> {
    await this.email.fill(email);
    await this.email.press('Enter');
    await this.#page.getByRole('alertdialog').getByRole('button', { name: 'Okay' }).click();
  }

  /** Pastes the whole mail that has come: a thumb seldom hits the code alone. */
  async proveAddress(): Promise<void> {
    const mail = this.#platform.world.outbox.at(-1)?.text ?? '';
    await this.#field('Verification Code').fill(mail);
    await this.#tap('Verify Code');
  }

  async send(password: string): Promise<void> {
    await this.newPassword.fill(password);
    await this.#field('Confirm Password').fill(password);
    await this.#tap('Reset Password');
  }

  async leave(): Promise<void> {
    await this.#tap('Back');
  }

  async choose(password: string): Promise<void> {
    await this.send(password);
    await this.#page.getByRole('alertdialog').getByRole('button', { name: 'Okay' }).click();
  }

  #field(name: string): Locator {
    return this.#page.getByRole('textbox', { name });
  }

  async #tap(name: string): Promise<void> {
    await this.#page.getByRole('button', { name, exact: true }).click();
  }
}

/** The sheet for the own password and account. */
export class AccountSheet {
  readonly #page: Page;
  readonly #sheet: Locator;
  readonly heading: Locator;

  constructor(page: Page) {
    this.#page = page;
    this.#sheet = page.locator('app-update-password');
    this.heading = this.#sheet.getByRole('heading', { name: 'User Name & Password' });
  }

  async change(current: string, next: string): Promise<void> {
    const field = (name: string | RegExp) => this.#sheet.getByRole('textbox', { name });
    await field('Current Password').fill(current);
    await field(/^New Password/).fill(next);
    await field('Retype New Password').fill(next);
    await this.#sheet.getByRole('button', { name: 'Save' }).click();
  }

  async deleteAccount(): Promise<void> {
    await this.#sheet.getByRole('button', { name: 'Delete Account' }).click();
    await this.#page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  }
}
