import { expect, type Locator, type Page } from '@playwright/test';

/** The list of applications, with what opens from its cards. */
export class ApplicationsScreen {
  readonly cards: Locator;
  readonly facilities: Locator;
  readonly filter: Locator;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.cards = page.locator('app-submittal-card');
    this.facilities = page.locator('app-applied-facility');
    this.filter = page.locator('app-list-choice').getByRole('button').first();
  }

  static async open(page: Page): Promise<ApplicationsScreen> {
    await page.goto('/user/submittals');
    return new ApplicationsScreen(page);
  }

  tab(name: string): Locator {
    return this.#page.getByRole('group', { name: 'Job type' }).getByRole('button', { name });
  }

  card(clientName: string): Locator {
    return this.cards.filter({ hasText: clientName });
  }

  async show(status: string): Promise<void> {
    await this.filter.click();
    await this.#page.getByRole('checkbox', { name: status }).click();
  }

  async openOffer(clientName: string): Promise<OfferSheet> {
    await this.card(clientName).getByRole('heading').getByRole('button').click();
    return new OfferSheet(this.#page);
  }
}

/** One offer, and the ways to answer it. */
export class OfferSheet {
  readonly element: Locator;
  /** Asks for a reason or for conditions. */
  readonly answer: Locator;
  readonly documents: Locator;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.element = page.locator('app-submittals-details');
    this.answer = page.locator('app-submittal-offer-popup');
    this.documents = page.locator('app-onboarding-documents');
  }

  button(name: string): Locator {
    return this.element.getByRole('button', { name });
  }

  document(name: string): Locator {
    return this.documents.getByRole('button', { name });
  }

  /** Taps what opens a signing page, signs there or not, and closes the page. */
  async look(opener: Locator, { sign }: { sign: boolean }): Promise<void> {
    const opened = this.#page.waitForEvent('popup');
    await opener.click();
    const signing = await opened;
    await signing.getByRole('button', { name: 'Sign' }).waitFor();
    if (sign) {
      await signing.getByRole('button', { name: 'Sign' }).click();
      await expect(signing.getByText('Signed.')).toBeVisible();
    }
    await signing.close();
  }

  async acknowledge(text: string, button = 'Ok'): Promise<void> {
    const alert = this.#page.getByRole('alertdialog').filter({ hasText: text });
    await alert.getByRole('button', { name: button }).click();
    await expect(alert).toBeHidden();
  }
}
