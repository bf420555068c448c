import type { Locator, Page } from '@playwright/test';
import { CriteriaForm } from './job-filters.ts';

/** The candidate's job alerts. */
export class JobAlerts {
  readonly #page: Page;
  readonly cards: Locator;

  constructor(page: Page) {
    this.#page = page;
    this.cards = page.locator('app-alert-card');
  }

  static async open(page: Page): Promise<JobAlerts> {
    await page.goto('/user/my-alerts');
    return new JobAlerts(page);
  }

  card(name: string): Locator {
    return this.cards.filter({ hasText: name });
  }

  switch(name: string): Locator {
    return this.card(name).getByRole('switch');
  }

  async tap(name: string, action: 'Matches' | 'Edit' | 'Remove'): Promise<void> {
    await this.card(name).getByRole('button', { name: action }).click();
  }

  async edit(name: string): Promise<AlertEditor> {
    await this.tap(name, 'Edit');
    return new AlertEditor(this.#page);
  }

  async openCalendar(): Promise<Locator> {
    await this.#page.getByRole('button', { name: 'Update Availability' }).click();
    const calendar = this.#page.getByRole('dialog', { name: 'When are you available?' });
    await calendar.waitFor();
    return calendar;
  }
}

/** The sheet on which an alert is made or changed. */
export class AlertEditor extends CriteriaForm {
  readonly name: Locator;
  readonly missing: Locator;

  constructor(page: Page) {
    const sheet = page.locator('app-job-order-preferences');
    super(page, sheet);
    this.name = sheet.getByRole('textbox', { name: 'Alert Name' });
    this.missing = sheet.locator('ion-footer').getByRole('status');
  }

  async chooseFrequency(name: string): Promise<void> {
    await this.page.locator('app-job-order-preferences').getByRole('radio', { name }).check();
  }
}
