import type { Locator, Page } from '@playwright/test';
import { chooseDays } from './calendar.ts';
import type { JobSearch } from './job-search.ts';

/** The sheet with one job, and what opens above it on the way to an application. */
export class JobDetails {
  readonly #page: Page;
  readonly sheet: Locator;
  readonly answers: Locator;

  constructor(page: Page) {
    this.#page = page;
    this.sheet = page.locator('app-job-details');
    this.answers = page.locator('app-apply-job-request-details-popup');
  }

  /** From the list of jobs. */
  static async openFrom(
    search: JobSearch,
    { page, job }: { readonly page: Page; readonly job: { readonly clientName: string } },
  ): Promise<JobDetails> {
    const card = search.jobs.filter({ hasText: job.clientName });
    await card.getByRole('heading').getByRole('button').click();
    return new JobDetails(page);
  }

  button(name: string): Locator {
    return this.sheet.getByRole('button', { name });
  }

  /** Past the agency's word on the job, to the answers. */
  async learnMore(): Promise<void> {
    await this.button('Learn More').click();
    await this.#page.getByRole('button', { name: 'Proceed' }).click();
  }

  /** Days of the next month. */
  async takeOff(...days: readonly string[]): Promise<void> {
    await this.answers.getByRole('combobox', { name: 'Time Off Requests' }).click();
    await chooseDays(this.#page, ...days);
  }

  async submit(): Promise<void> {
    await this.answers.getByRole('button', { name: 'Submit' }).click();
  }
}
