import type { Locator, Page } from '@playwright/test';
import { choose } from './choose.ts';

/** The per-diem area of visitors: facilities with open shifts. */
export class ShiftList {
  readonly facilities: Locator;
  readonly #page: Page;
  readonly #screen: Locator;

  constructor(page: Page) {
    this.#page = page;
    this.#screen = page.locator('app-shift');
    this.facilities = this.#screen.locator('app-facility-card');
  }

  static async open(page: Page): Promise<ShiftList> {
    await page.goto('/per-diem/shift');
    const list = new ShiftList(page);
    await list.facilities.first().waitFor();
    return list;
  }

  async openFacility(card: Locator): Promise<FacilitySheet> {
    await card.getByRole('heading').getByRole('button').click();
    return new FacilitySheet(this.#page);
  }

  async openFilters(): Promise<ShiftFilters> {
    await this.#screen.getByRole('button', { name: 'Filters' }).click();
    return new ShiftFilters(this.#page);
  }
}

/** One facility with its per-diem work. */
export class FacilitySheet {
  readonly sheet: Locator;
  readonly name: Locator;
  readonly interested: Locator;

  constructor(page: Page) {
    this.sheet = page.locator('app-shift-details');
    this.name = this.sheet.getByRole('heading', { level: 1 });
    this.interested = this.sheet.getByRole('button', { name: "I'm Interested" });
  }

  async show(segment: 'Shifts' | 'Unit' | 'Facility'): Promise<void> {
    await this.sheet.locator('ion-segment-button', { hasText: segment }).click();
  }

  async close(): Promise<void> {
    await this.sheet.getByRole('button', { name: 'Back' }).click();
    await this.sheet.waitFor({ state: 'detached' });
  }
}

/** What per-diem work is looked for. */
export class ShiftFilters {
  readonly #screen: Locator;

  constructor(page: Page) {
    this.#screen = page.locator('app-shift-preferences');
  }

  row(name: string): Locator {
    return this.#screen.getByRole('button', { name: new RegExp(`^${name}`) });
  }

  button(name: string): Locator {
    return this.#screen.getByRole('button', { name, exact: true });
  }

  /** From a criterion's sheet. */
  async choose(criterion: string, ...options: readonly string[]): Promise<void> {
    await choose(this.row(criterion), options);
  }

  async chooseCity(text: string): Promise<void> {
    await choose(this.row('City'), new RegExp(`^${text}`), { search: text });
  }

  async goBack(): Promise<void> {
    await this.button('Back').click();
  }
}

/** Where a candidate can pick up shifts, or can't yet. */
export class OwnFacilities {
  readonly rows: Locator;
  readonly #screen: Locator;

  constructor(page: Page) {
    this.#screen = page.locator('app-per-diem-facilities');
    this.rows = this.#screen.locator('app-facility-file');
  }

  static async open(page: Page): Promise<OwnFacilities> {
    await page.goto('/user/per-diem-facilities');
    return new OwnFacilities(page);
  }

  async show(segment: 'Unlocked' | 'Locked'): Promise<void> {
    const name = new RegExp(`^${segment}$`);
    await this.#screen.locator('ion-segment-button', { hasText: name }).click();
  }

  message(text: string): Locator {
    return this.#screen.getByText(text);
  }

  async tryAgain(): Promise<void> {
    await this.#screen.getByRole('button', { name: 'Try again' }).click();
  }
}
