import type { Locator, Page } from '@playwright/test';
import { choose } from './choose.ts';
import { JobSearch } from './job-search.ts';

/** The criteria of a search or an alert, on whichever screen they stand. */
export class CriteriaForm {
  readonly page: Page;
  readonly #screen: Locator;
  readonly summary: Locator;

  constructor(page: Page, screen: Locator) {
    this.page = page;
    this.#screen = screen;
    this.summary = screen.getByRole('group', { name: 'Search criteria' });
  }

  row(name: string): Locator {
    return this.#screen
      .locator('button[appChoiceRow]')
      .filter({ hasText: new RegExp(`^\\s*${name}`) });
  }

  button(name: string): Locator {
    return this.#screen.getByRole('button', { name, exact: true });
  }

  get miles(): Locator {
    return this.#screen.getByLabel(/Distance from City/);
  }

  /** Ticks options on the sheet that a row opens. */
  async choose(row: string, ...options: readonly string[]): Promise<void> {
    await choose(this.row(row), options);
  }

  async chooseCity(text: string): Promise<void> {
    await choose(this.row('City'), new RegExp(`^${text}`), { search: text });
  }

  async chooseFacility(name: string): Promise<void> {
    await choose(this.row('Facility'), new RegExp(name), { search: name });
  }

  async openAdvanced(): Promise<void> {
    await this.button('Advanced Filters').click();
  }
}

/** All filters of the job search. */
export class JobFilters extends CriteriaForm {
  readonly savedAlerts: Locator;

  constructor(page: Page) {
    const screen = page.locator('app-job-preferences');
    super(page, screen);
    this.savedAlerts = screen.locator('app-select-dropdown');
  }

  static async open(page: Page, address = '/user/job/job-preferences'): Promise<JobFilters> {
    await page.goto(address);
    return new JobFilters(page);
  }

  async findJobs(): Promise<JobSearch> {
    await this.button('Find Jobs').click();
    await this.page.waitForURL(/\/job$/);
    return new JobSearch(this.page);
  }

  async goBack(): Promise<void> {
    await this.button('Back').click();
  }

  /** Names the search and makes an alert of it. */
  async saveAlert(name: string, frequency: string, jobType?: string): Promise<void> {
    await this.button('Save Alert').click();
    await this.page.getByRole('textbox', { name: 'Name' }).fill(name);
    if (jobType) await this.page.getByRole('radio', { name: jobType }).check();
    await this.page.getByRole('radio', { name: frequency }).check();
    await this.page.getByRole('button', { name: 'Save', exact: true }).click();
  }
}
