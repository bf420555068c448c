/*
 * Signs a candidate in and works the skills checklists: adding, removing, opening, rating and
 * saving them. Methods that end in a closing sheet or alert wait until it is gone, so the next
 * step doesn't meet it.
 */
import { expect, type Locator, type Page } from '@playwright/test';
import { LoginScreen } from './login.ts';

/** The candidate's skills checklists, and the one that is open. */
export class SkillsScreen {
  readonly list: Locator;
  readonly checklist: Locator;
  readonly signature: Locator;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.list = page.locator('app-candidate-skills-list');
    this.checklist = page.locator('app-skill-details');
    this.signature = page.locator('app-checklist-digital-signature-popup');
  }

  static async open(page: Page, who: string): Promise<SkillsScreen> {
    const login = await LoginScreen.open(page);
    await login.signIn(`${who}@carrowmede.test`);
    // Waits for the dashboard, since loading the list earlier could break off the sign-in.
    await expect(page).toHaveURL(/dashboard/);
    await page.goto('/user/candidate-profile/candidate-skills-list');
    return new SkillsScreen(page);
  }

  async add(name: string): Promise<void> {
    await this.list.getByRole('button', { name: 'Add Checklist' }).click();
    const sheet = this.#page.locator('app-group-select');
    await sheet.getByText(name, { exact: true }).click();
    await sheet.getByRole('button', { name: 'Save' }).click();
    await expect(sheet).toHaveCount(0);
  }

  async remove(name: string): Promise<void> {
    await this.list.getByRole('button', { name: `Edit or delete ${name}` }).click();
    await this.#page.locator('ion-action-sheet').getByRole('button', { name: 'Delete' }).click();
    // The removal counts as done only when no row starts with this name.
    await expect(this.row(name)).toHaveCount(0);
  }

  /** Its name goes on with what is still to be done. */
  row(name: string): Locator {
    // Only the start has to match, so "ICU" finds a row that reads "ICU, 3 left", but also one for
    // "ICU Stepdown". The name becomes part of a pattern.
    return this.list.getByRole('button', { name: new RegExp(`^${name}`) });
  }

  async openChecklist(name: string): Promise<void> {
    await this.row(name).click();
  }

  section(name: string): Locator {
    return this.checklist.getByRole('button', { name });
  }

  /** A choice for a question or, by "all of …", for a section; its name goes on with what it stands for. */
  rating(of: string, scale: 'Experience' | 'Frequency', value: string): Locator {
    // The group's name is matched whole, as in "Experience: all of Cardiac", so a section isn't
    // mixed up with its questions. The word boundary after the value lets "1" find "1 Never" but
    // not "10".
    return this.checklist
      .getByRole('radiogroup', { name: `${scale}: ${of}`, exact: true })
      .getByRole('radio', { name: new RegExp(`^${value}\\b`) });
  }

  async save(): Promise<void> {
    await this.checklist.getByRole('button', { name: 'Save', exact: true }).click();
  }

  async answer(name: string): Promise<void> {
    const alert = this.#page.getByRole('alertdialog');
    await alert.getByRole('button', { name, exact: true }).click();
    await expect(alert).toHaveCount(0);
  }
}
