import type { Locator, Page } from '@playwright/test';
import { JobSearch } from './job-search.ts';

type Field = 'Career Field' | 'Profession' | 'Specialty' | 'State';

/** The first screen of a visitor, with its quick search. */
export class HomeScreen {
  readonly #page: Page;
  readonly #screen: Locator;
  readonly searchButton: Locator;

  constructor(page: Page) {
    this.#page = page;
    this.#screen = page.locator('app-home');
    this.searchButton = this.#screen.getByRole('button', { name: 'Search Jobs' });
  }

  static async open(page: Page): Promise<HomeScreen> {
    await page.goto('/');
    const home = new HomeScreen(page);
    await home.searchButton.waitFor();
    return home;
  }

  field(name: Field): Locator {
    return this.#screen.getByRole('combobox', { name, exact: true });
  }

  async choose(name: Field, option: string): Promise<void> {
    await this.field(name).click();
    await choose(this.#page, option);
  }

  async search(): Promise<JobSearch> {
    await this.searchButton.click();
    return new JobSearch(this.#page);
  }
}

/** Takes an option of the list that is open. */
export async function choose(page: Page, option: string): Promise<void> {
  const sheet = page.locator('ion-modal').last();
  const all = sheet.getByRole('checkbox', { name: option, exact: true });
  await sheet.getByRole('option', { name: option }).or(all).first().click();
  await sheet.getByRole('button', { name: 'Save' }).click();
  await sheet.waitFor({ state: 'detached' });
}
