import type { Locator, Page } from '@playwright/test';
import { choose } from './choose.ts';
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
    await choose(this.field(name), option);
  }

  async search(): Promise<JobSearch> {
    await this.searchButton.click();
    return new JobSearch(this.#page);
  }
}
