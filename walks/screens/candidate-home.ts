import type { Locator, Page } from '@playwright/test';
import { chooseDays } from './calendar.ts';
import { LoginScreen } from './login.ts';

/** The first screen of a signed-in candidate. */
export class CandidateHome {
  readonly element: Locator;
  readonly message: Locator;
  readonly assignments: Locator;
  readonly shifts: Locator;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.element = page.locator('app-dashboard');
    this.message = this.element.locator('app-home-message');
    this.assignments = this.element.locator('app-assignment-slide');
    this.shifts = this.element.locator('app-shift-slide');
  }

  static async open(page: Page, candidate: string): Promise<CandidateHome> {
    const login = await LoginScreen.open(page);
    await login.signIn(`${candidate}@carrowmede.test`);
    const home = new CandidateHome(page);
    await home.message.waitFor();
    return home;
  }

  /** Signs on the page that opens, and closes it. */
  async signRevisedContract(): Promise<void> {
    const opened = this.#page.waitForEvent('popup');
    await this.message.getByRole('button', { name: 'Sign Revised Contract' }).click();
    const document = await opened;
    await document.getByRole('button', { name: 'Sign' }).click();
    await document.getByText('Signed.').waitFor();
    await document.close();
  }

  async openExtension(): Promise<ExtensionSheet> {
    await this.assignments.getByRole('button', { name: /^Extension/ }).click();
    return new ExtensionSheet(this.#page);
  }
}

/** Asks whether an assignment shall be extended. */
export class ExtensionSheet {
  readonly element: Locator;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.element = page.locator('app-extension');
  }

  async answer(name: string): Promise<ExtensionForm> {
    await this.element.getByRole('button', { name }).click();
    return new ExtensionForm(this.#page);
  }

  async tryToCancel(): Promise<void> {
    await this.element.getByRole('button', { name: 'Cancel Extension Request' }).click();
    await this.#page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  }
}

/** The details of an answer, or of the wish to come back. */
export class ExtensionForm {
  readonly element: Locator;
  readonly submit: Locator;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.element = page.locator('app-extension-details');
    this.submit = this.element.getByRole('button', { name: 'Submit' });
  }

  /** Days of the next month. */
  async chooseDays(field: string, ...days: readonly string[]): Promise<void> {
    await this.element.getByRole('combobox', { name: field }).click();
    await chooseDays(this.#page, ...days);
  }

  async send(): Promise<void> {
    await this.submit.click();
    await this.#page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
    await this.element.waitFor({ state: 'detached' });
  }
}
