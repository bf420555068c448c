import { expect, type Locator, type Page } from '@playwright/test';
import { day } from '../../sandbox/data/dates.ts';
import { LoginScreen } from './login.ts';
import { Shell } from './shell.ts';

/** The per-diem candidate's schedule: its month, a week of it, and the sheets above. */
export class ScheduleScreen {
  readonly element: Locator;
  /** What stands on the chosen day. */
  readonly list: Locator;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.element = page.locator('app-my-schedule');
    this.list = this.element.locator('app-day-list');
  }

  static async open(page: Page, who = 'perdiem'): Promise<ScheduleScreen> {
    const login = await LoginScreen.open(page);
    await login.signIn(`${who}@carrowmede.test`);
    await new Shell(page).openTab('Per Diem');
    return new ScheduleScreen(page);
  }

  /** The day that lies so many days from now, in the month that shows it. */
  async day(daysFromNow: number): Promise<Locator> {
    const wanted = day(daysFromNow);
    const cell = this.calendar.locator(`[data-date="${wanted}"]`);
    await expect(this.calendar).toBeVisible();
    if ((await cell.count()) === 0) {
      const name = daysFromNow < 0 ? 'Previous month' : 'Next month';
      await this.calendar.getByRole('button', { name }).click();
    }
    return cell.getByRole('button').first();
  }

  async openDay(daysFromNow: number): Promise<void> {
    await (await this.day(daysFromNow)).click();
  }

  async backToMonth(): Promise<void> {
    await this.element.locator('.week').getByRole('button').first().click();
  }

  async showOpenShifts(): Promise<void> {
    await this.element.getByRole('switch', { name: 'Open Shifts' }).click();
  }

  /** Signs for the shift that is offered on this day. */
  async acceptOffer(daysFromNow: number): Promise<void> {
    await this.openDay(daysFromNow);
    await this.card('Offered').getByRole('button').click();
    await this.tap('I Accept');
    await this.answer('Do you want to accept this shift?', 'Yes');
    await this.answer('You are now scheduled', 'Okay');
  }

  /** From the details of a booked shift to the last tap. */
  async cancelShift(): Promise<void> {
    await this.tap('Cancel Shift');
    await this.answer('Are you sure you want to cancel this shift?', 'Yes');
    const reason = 'Please list your reason for cancelling';
    await this.#page.getByRole('combobox', { name: reason }).click();
    await this.#page.getByRole('option', { name: 'Illness' }).click();
    await this.tap('Save');
    await this.write('Details', 'I have a fever.');
    await this.tap('Confirm');
  }

  /** Asks for an open shift on a day that the nurse has marked unavailable. */
  async request(): Promise<void> {
    await this.openCards.first().getByRole('button', { name: 'Request' }).click();
    await this.answer('you marked unavailable', 'Yes');
  }

  /** The day's cards at this facility, by what their status reads. */
  card(status: string): Locator {
    return this.list.locator('app-shift-card').filter({ hasText: status });
  }

  get openCards(): Locator {
    return this.list.locator('app-open-shift-card');
  }

  button(name: string): Locator {
    return this.#page.getByRole('button', { name, exact: true }).locator('visible=true');
  }

  async tap(name: string): Promise<void> {
    await this.button(name).last().click();
  }

  /** Answers the alert that says this. */
  async answer(text: string, button: string): Promise<void> {
    const alert = this.#page.getByRole('alertdialog').filter({ hasText: text });
    await alert.getByRole('button', { name: button, exact: true }).click();
    await expect(alert).toHaveCount(0);
  }

  async write(label: string, text: string): Promise<void> {
    await this.#page.getByRole('textbox', { name: label }).last().fill(text);
  }

  private get calendar(): Locator {
    return this.#page.locator('app-custom-calender').last();
  }
}
