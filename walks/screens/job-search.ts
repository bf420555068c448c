import { expect, type Locator, type Page } from '@playwright/test';
import { tapTwice } from '../thumb.ts';

type JobTypeTab = 'Travel' | 'Local' | 'Per Diem' | 'Staff';

/** Ionic's scrolled area. */
interface ScrolledContent extends HTMLElement {
  scrollToBottom(duration: number): Promise<void>;
  getScrollElement(): Promise<HTMLElement>;
}

/** The job list of visitors and candidates. */
export class JobSearch {
  readonly #page: Page;
  readonly #screen: Locator;
  readonly jobs: Locator;
  readonly facilities: Locator;
  readonly results: Locator;
  /** In place of the menu, above an alert's matches. */
  readonly backToAlerts: Locator;

  constructor(page: Page) {
    this.#page = page;
    this.#screen = page.locator('app-job-search');
    // Featured jobs stand in a region of their own.
    this.jobs = this.#screen.locator('app-job-card:not([variant])');
    this.facilities = this.#screen.locator('app-facility-card');
    this.results = this.#screen.getByText(/^\d+ Results$/);
    this.backToAlerts = this.#screen.getByRole('button', { name: 'Back' });
  }

  /** As a visitor. */
  static async open(page: Page, address = '/job'): Promise<JobSearch> {
    await page.goto(address);
    const search = new JobSearch(page);
    await search.jobs.first().waitFor();
    return search;
  }

  chip(text: string | RegExp): Locator {
    return this.#screen.getByRole('group', { name: 'Search criteria' }).getByText(text);
  }

  async removeCriterion(label: string): Promise<void> {
    await this.#screen.getByRole('button', { name: `Remove ${label}` }).click();
  }

  /** Taps twice on the same spot, where the next chip stands by then. */
  async removeInHurry(label: string): Promise<void> {
    await tapTwice(this.#screen.getByRole('button', { name: `Remove ${label}` }));
  }

  async choose(jobType: JobTypeTab): Promise<void> {
    await this.tab(jobType).click();
  }

  tab(jobType: JobTypeTab): Locator {
    const tabs = this.#screen.getByRole('group', { name: 'Job type' });
    return tabs.getByRole('button', { name: jobType });
  }

  async show(segment: 'All jobs' | 'Hot jobs' | 'Featured jobs'): Promise<void> {
    await this.#screen.getByRole('button', { name: segment }).click();
  }

  async tryAgain(): Promise<void> {
    await this.#screen.getByRole('button', { name: 'Try again' }).click();
  }

  async scrollToEnd(): Promise<void> {
    await this.#content((content) => content.scrollToBottom(0));
  }

  async place(): Promise<number> {
    return this.#content(async (content) => (await content.getScrollElement()).scrollTop);
  }

  /** Opens the details of a job or facility; they lie above the list. */
  async openFirst(cards: Locator): Promise<Locator> {
    // Cards are laid out as they come into sight.
    await cards.first().scrollIntoViewIfNeeded();
    await expect(cards.first().getByRole('heading')).toBeInViewport();
    // Anywhere on the card, not only on its title.
    await cards.first().click({ position: { x: 60, y: 150 } });
    return this.#page.locator('ion-modal');
  }

  #content<T>(use: (content: ScrolledContent) => Promise<T>): Promise<T> {
    return this.#screen.locator('ion-content').evaluate(use);
  }
}
