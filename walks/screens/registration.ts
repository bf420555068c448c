/*
 * Drives the registration form as one person would, from opening the page with its query to
 * choosing a password. The step methods fill in fields and lists, but none of them taps a button
 * that leads on, so the caller calls tap between them. The object keeps the platform beside the
 * page because the verification code is read from the platform's outbox.
 */
import type { Locator, Page } from '@playwright/test';
import type { Platform } from '../../sandbox/platform.ts';
import { choose } from './choose.ts';

export const newNurse = {
  email: 'rosa@example.com',
  phone: '5125550142',
  password: 'Sunrise12',
};

/** The three steps to an account. */
export class RegistrationScreen {
  readonly #page: Page;
  readonly #platform: Platform;

  constructor(page: Page, platform: Platform) {
    this.#page = page;
    this.#platform = platform;
  }

  static async open(page: Page, platform: Platform, query = 'refer=home') {
    await page.goto(`/register?${query}`);
    return new RegistrationScreen(page, platform);
  }

  title(name: 'General Info' | 'Job Preferences' | 'Create Password'): Locator {
    return this.#page.getByRole('heading', { name, level: 1 });
  }

  field(label: string): Locator {
    return this.#page.getByRole('textbox', { name: label });
  }

  list(label: string): Locator {
    return this.#page.getByRole('combobox', { name: label });
  }

  async tap(button: 'Next' | 'Create Password' | 'Done' | 'Login'): Promise<void> {
    await this.#page.getByRole('button', { name: button, exact: true }).click();
  }

  /** Who the person is, with the code that the phone receives. */
  async introduce({ source = '' } = {}): Promise<void> {
    await this.field('First Name').fill('rosa');
    await this.field('Last Name').fill('ibarra-lind');
    await this.field('Email').fill(newNurse.email);
    // Typed key by key, so that the field gets the key events that fill would leave out.
    await this.field('Phone').pressSequentially(newNurse.phone);
    // The code is fetched before anything is filled in, and receiveCode first waits for the field
    // to show.
    await this.field('Verification Code').fill(await this.receiveCode());
    if (source) await this.choose('How did you hear about us?', source);
  }

  async receiveCode(): Promise<string> {
    await this.field('Verification Code').waitFor();
    // Takes the first six digits in a row from the newest message: "Code 482913" gives "482913".
    // No message, or one without such digits, gives an empty string. The outbox is read once,
    // without polling.
    return /\d{6}/.exec(this.#platform.world.outbox.at(-1)?.text ?? '')?.[0] ?? '';
  }

  async describeCareer({ hasSpecialties = true } = {}): Promise<void> {
    await this.choose('Career Field', 'Nursing');
    await this.choose('Profession', 'Registered Nurse');
    if (hasSpecialties) {
      await this.choose('Primary Specialty', 'Registered Nurse-Intensive Care Unit');
    }
    await this.choose('Job Type', 'Travel');
    await this.#page.getByRole('button', { name: 'Yes' }).click();
    // The imported function, not the method below, because this list has to be searched before it
    // offers the zipcode.
    await choose(this.list('Tax Home Zipcode'), /78701/, { search: '78701' });
  }

  async choosePassword(password = newNurse.password): Promise<void> {
    await this.field('Create Password').fill(password);
    await this.field('Retype Password').fill(password);
  }

  async choose(label: string, option: string): Promise<void> {
    await choose(this.list(label), option);
  }
}
