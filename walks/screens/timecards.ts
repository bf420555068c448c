/*
 * Opens a timecard from the list and fills it in. TimecardList hands over to a TimecardScreen on
 * the same page when a card is tapped. There, entering a time goes through a clock that lies
 * outside the timecard's element: a field opens it, the wheels are turned, and Set closes it again
 * before the next field is touched.
 */
import { expect, type Locator, type Page } from '@playwright/test';

/** The list of timecards, with the pay statements behind its second tab. */
export class TimecardList {
  readonly cards: Locator;
  readonly notice: Locator;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.cards = page.locator('app-timecard-card');
    this.notice = page.getByText('When on assignment, Timecard updates will be seen here.');
  }

  group(name: 'Missing' | 'In Review' | 'Completed'): Locator {
    // Looks for the text within the group, so the same word on a card isn't taken for it.
    return this.#page.getByRole('group', { name: 'Timecards shown' }).getByText(name);
  }

  async show(name: 'Missing' | 'In Review' | 'Completed'): Promise<void> {
    await this.group(name).click();
  }

  /** The card that stands at this place, from 0. */
  async open(place: number): Promise<TimecardScreen> {
    await this.cards.nth(place).getByRole('button').click();
    return new TimecardScreen(this.#page);
  }

  async openPay(): Promise<void> {
    await this.#page.locator('ion-segment-button').filter({ hasText: 'My Pay' }).click();
  }
}

/** One open timecard. */
export class TimecardScreen {
  readonly element: Locator;
  readonly documents: Locator;
  readonly clock: Locator;
  readonly preview: Locator;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.element = page.locator('app-timesheet-detail');
    this.documents = this.element.locator('app-document-view');
    this.clock = page.locator('app-timepickermodal');
    this.preview = page.locator('app-add-more-popup');
  }

  day(name: RegExp | string): Locator {
    return this.element.getByRole('group', { name: 'Days' }).getByRole('button', { name });
  }

  time(label: string): Locator {
    return this.element.getByRole('button', { name: label });
  }

  total(label: string): Locator {
    // Finds the row of the list by its label and gives the value beside it.
    return this.element.locator('dl div').filter({ hasText: label }).locator('dd');
  }

  button(name: string): Locator {
    return this.element.getByRole('button', { name, exact: true });
  }

  async tap(name: string): Promise<void> {
    await this.button(name).click();
  }

  /** Turns the wheel of each field to its time. */
  async enter(times: Readonly<Record<string, string>>): Promise<void> {
    // The fields are filled in the order in which the object names them.
    for (const [field, time] of Object.entries(times)) {
      await this.time(field).click();
      // "07:30" gives hour "07" and minute "30". The zero in front stays, because the wheels are
      // found and checked by this text.
      const [hour = '', minute = ''] = time.split(':');
      await this.#turn('Hour', hour);
      await this.#turn('Minute', minute);
      await this.setTime(time);
    }
  }

  /** Begin, end and lunch of a shift. */
  async enterShift(timeIn: string, timeOut: string, ...lunch: [string, string]): Promise<void> {
    // The tuple makes the compiler ask for exactly two lunch times, the start and then the end.
    const [start, end] = lunch;
    await this.enter({ 'Time In': timeIn, 'Time Out': timeOut });
    await this.enter({ 'Lunch Start': start, 'Lunch End': end });
  }

  /** Takes the time at which the wheel stands. */
  async setTime(time: string): Promise<void> {
    const [hour = '', minute = ''] = time.split(':');
    // Tapping a value may leave the wheel still moving. Both wheels must report the wanted text
    // before Set is tapped, or another time could be taken.
    await expect(this.clock.getByLabel('Hour')).toHaveAttribute('aria-valuetext', hour);
    await expect(this.clock.getByLabel('Minute')).toHaveAttribute('aria-valuetext', minute);
    await this.clock.getByRole('button', { name: 'Set' }).click();
    // The next field can be tapped only once the clock is gone.
    await expect(this.clock).toHaveCount(0);
  }

  async #turn(wheel: string, value: string): Promise<void> {
    // The search stays within one wheel, since a text such as "00" can stand on both.
    await this.clock.locator(`app-wheel[name=${wheel}]`).getByText(value).click();
  }

  /** Answers the question on the screen. */
  async answer(name: string): Promise<void> {
    await this.#page.getByRole('alertdialog').getByRole('button', { name }).click();
  }

  async certify(next: string): Promise<void> {
    // The checkbox and the button after it are sought from the page, not from the timecard's
    // element.
    await this.#page.getByRole('checkbox', { name: /^I certify/ }).click();
    await this.#page.locator('app-confirm-timesheet').getByRole('button', { name: next }).click();
  }

  async close(): Promise<void> {
    await this.element.getByRole('button', { name: 'Back', exact: true }).click();
  }
}
