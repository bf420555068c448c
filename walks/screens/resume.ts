/*
 * Signs a candidate in, goes to the resume and works its list, its parts and the three forms that
 * open from it. Each form is a FormScreen bound to its own element, so a walk opens one through
 * the list and goes on with the matching field.
 */
import { type Locator, type Page } from '@playwright/test';
import { chooseEarlierDay } from './calendar.ts';
import { FormScreen } from './form.ts';
import { LoginScreen } from './login.ts';

/** The resume of a candidate: its lists, and the forms behind them. */
export class ResumeScreen {
  readonly #page: Page;
  readonly list: Locator;
  /** The resume by its parts. */
  readonly parts: Locator;
  readonly education: FormScreen;
  readonly employment: FormScreen;
  readonly gapSheet: FormScreen;

  constructor(page: Page) {
    this.#page = page;
    this.list = page.locator('app-resume');
    this.parts = page.locator('app-build-resume');
    this.education = new FormScreen(page, 'app-education-add-edit');
    this.employment = new FormScreen(page, 'app-employment-history-add-edit');
    this.gapSheet = new FormScreen(page, 'app-employment-gap-popup');
  }

  static async open(page: Page, who: string): Promise<ResumeScreen> {
    const login = await LoginScreen.open(page);
    await login.signIn(`${who}@carrowmede.test`);
    // The sign-in has to be through before the next address is loaded, or that load could cut it
    // off.
    await page.waitForURL(/dashboard/);
    await page.goto('/user/candidate-profile/resume');
    return new ResumeScreen(page);
  }

  async add(section: 'Education' | 'Employment History'): Promise<void> {
    await this.list.getByRole('button', { name: section, exact: true }).click();
  }

  /** A school or employment in the list, which opens its form. */
  entry(name: string): Locator {
    // Matches a part of the text in any case, so a short name may find several entries, and a
    // click on more than one fails.
    return this.list.getByRole('button').filter({ hasText: name });
  }

  /** Deletes one of the parts. */
  async remove(name: string): Promise<void> {
    // Three taps in a fixed order: the part's own button, then Delete, then Yes in the alert.
    await this.parts.getByRole('button', { name: `Edit or delete ${name}` }).click();
    await this.#page.getByRole('button', { name: 'Delete', exact: true }).click();
    await this.answer('Yes');
  }

  async chooseDay(field: string, monthsBack: number, day: number): Promise<void> {
    // Opens the calendar from a field of the employment form. The day is then picked on the page,
    // not within that form.
    await this.employment.choice(field).click();
    await chooseEarlierDay(this.#page, monthsBack, day);
  }

  async answer(name: string): Promise<void> {
    await this.#page.getByRole('alertdialog').getByRole('button', { name, exact: true }).click();
  }
}
