import { expect, type Locator, type Page } from '@playwright/test';

/** What a job pays, and the sheets to shape it. */
export class PayDetails {
  readonly #page: Page;
  readonly sheet: Locator;
  readonly predictor: Locator;

  constructor(page: Page) {
    this.#page = page;
    this.sheet = page.locator('app-paydetails');
    this.predictor = page.locator('app-pay-predictor-modal');
  }

  /** The amount beside a label, here or in the predictor. */
  amount(label: string, within = this.sheet): Locator {
    return within.getByRole('term').filter({ hasText: label }).locator('+ *');
  }

  get housing(): Locator {
    return this.sheet.getByRole('radiogroup', { name: 'Housing' });
  }

  get allowance(): Locator {
    return this.sheet.getByRole('textbox', { name: 'Travel Allowance' });
  }

  button(name: string): Locator {
    return this.sheet.getByRole('button', { name });
  }

  async takeBenefit(name: string): Promise<void> {
    await this.sheet.getByRole('radio', { name: 'Yes' }).click();
    const picker = this.#page.locator('app-group-select');
    await picker.getByText(name).click();
    await picker.getByRole('button', { name: 'Save' }).click();
    await expect(picker).toBeHidden();
  }

  /** Turns the wheel of shifts a week. */
  async predict(shifts: string): Promise<void> {
    await this.predictor.getByRole('button', { name: 'Shifts Per Week' }).click();
    const wheel = this.#page.locator('app-wheel-picker');
    await wheel.getByText(shifts, { exact: true }).click();
    await wheel.getByRole('button', { name: 'Set' }).click();
    await expect(wheel).toBeHidden();
  }
}
