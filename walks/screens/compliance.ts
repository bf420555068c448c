import { expect, type Locator, type Page } from '@playwright/test';
import { pdf } from '../../sandbox/documents.ts';
import { chooseFile } from './choose-file.ts';

/** What a candidate has to hand in, as a whole or for one assignment or facility. */
export class ComplianceScreen {
  readonly element: Locator;
  readonly preview: Locator;
  readonly calendar: Locator;
  readonly percentage: Locator;
  readonly #page: Page;

  constructor(page: Page, name: 'app-compliance-landing' | 'app-compliance-details') {
    this.#page = page;
    this.element = page.locator(name);
    this.preview = page.locator('app-add-more-popup');
    this.calendar = page.locator('app-pop-calender');
    this.percentage = this.element.getByText('% Complete');
  }

  /** Opens the file of a contract, or of a specialty at a facility. */
  async openFile(name: RegExp): Promise<ComplianceScreen> {
    await this.element.getByRole('button', { name }).click();
    return new ComplianceScreen(this.#page, 'app-compliance-details');
  }

  section(name: string): Locator {
    return this.element.getByRole('heading', { name, level: 2 });
  }

  card(label: string): Locator {
    return this.element
      .locator('app-compliance-card')
      .filter({ has: this.#page.getByRole('heading', { name: label, exact: true }) });
  }

  /** Opens a card. */
  async open(label: string): Promise<Locator> {
    await this.card(label).getByRole('button', { name: label }).click();
    return this.card(label);
  }

  /** Picks the 15th of the next month and gives it as "YYYY-MM-DD". */
  async pickDay(button: Locator): Promise<string> {
    await button.click();
    const day = this.calendar.locator('[data-date$="-15"]');
    const ofThisMonth = (await day.getAttribute('data-date')) ?? '';
    await this.calendar.getByRole('button').nth(1).click();
    await expect(day).not.toHaveAttribute('data-date', ofThisMonth);
    const date = (await day.getAttribute('data-date')) ?? '';
    await day.getByRole('button').click();
    await this.calendar.getByRole('button', { name: 'Save' }).click();
    return date;
  }

  /** Taps a button and gives a document to the file chooser that it opens. */
  async choose(button: Locator, name: string): Promise<void> {
    await chooseFile(button, this.#document(name));
  }

  /** The same where the button asks for the document's day first, which is given back. */
  async renew(button: Locator, name: string): Promise<string> {
    const chooser = this.#page.waitForEvent('filechooser');
    const day = await this.pickDay(button);
    await (await chooser).setFiles(this.#document(name));
    return day;
  }

  /** Opens the signing page of a card. */
  async sign(label: string): Promise<Page> {
    const page = this.#page.waitForEvent('popup');
    await this.card(label).getByRole('button', { name: 'Sign' }).click();
    await (await page).waitForURL(/signing/);
    return page;
  }

  #document(name: string) {
    const mimeType = name.endsWith('.pdf') ? 'application/pdf' : 'application/octet-stream';
    return { name, mimeType, buffer: Buffer.from(pdf(name)) };
  }

  async answer(name: string): Promise<void> {
    await this.#page.getByRole('alertdialog').getByRole('button', { name }).click();
  }
}
