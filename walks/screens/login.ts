import { expect, type Locator, type Page } from '@playwright/test';
import { samplePassword } from '../../sandbox/data/candidates.ts';
import { type Answers, type Phone, playPhone } from '../phone.ts';

/** The sign-in screen, and the sheet that may follow it. */
export class LoginScreen {
  readonly #page: Page;
  readonly #element: Locator;
  readonly email: Locator;
  readonly submit: Locator;
  readonly fingerprintOffer: Locator;
  readonly newPassword: NewPasswordSheet;

  constructor(page: Page) {
    this.#page = page;
    // The page left before stays in the document while this one slides in.
    this.#element = page.locator('app-login');
    this.email = this.#element.getByLabel('Email Address');
    this.submit = this.#element.getByRole('button', { name: 'Login' });
    this.fingerprintOffer = page
      .getByRole('alertdialog')
      .filter({ hasText: 'Face or Fingerprint ID to login?' });
    this.newPassword = new NewPasswordSheet(page);
  }

  static async open(page: Page): Promise<LoginScreen> {
    await page.goto('/login');
    return new LoginScreen(page);
  }

  /** Signs in, and ends on the candidate's home. */
  static async enter(page: Page, email: string): Promise<void> {
    await (await LoginScreen.open(page)).signIn(email);
    await expect(page).toHaveURL(/dashboard/);
  }

  async fill(email: string, password = samplePassword): Promise<void> {
    await this.email.fill(email);
    await this.#element.getByRole('textbox', { name: 'Password' }).fill(password);
  }

  async signIn(email: string, password?: string): Promise<void> {
    await this.fill(email, password);
    await this.submit.click();
  }

  message(text: string): Locator {
    return this.#page.getByText(text);
  }
}

/** On an installed app that is no longer new; nothing is kept there for the next sign-in. */
export async function signInOnPhone(page: Page, email: string, answers?: Answers): Promise<Phone> {
  const phone = await playPhone(page, { platform: 'android', answers });
  const login = await LoginScreen.open(page);
  await login.signIn(email);
  await login.fingerprintOffer.getByRole('button', { name: 'Not Now' }).click();
  return phone;
}

/** Asks for a password in place of a generated one. */
class NewPasswordSheet {
  readonly heading: Locator;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.heading = page.getByRole('heading', { name: 'Set New Password' });
  }

  async choose(password: string): Promise<void> {
    await this.#page.getByRole('textbox', { name: 'New Password' }).fill(password);
    await this.#page.getByRole('textbox', { name: 'Confirm Password' }).fill(password);
    await this.#page.getByRole('button', { name: 'Reset Password' }).click();
  }

  async confirm(): Promise<void> {
    await this.#page.getByRole('button', { name: 'Ok', exact: true }).click();
  }
}
