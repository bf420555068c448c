import type { Locator, Page } from '@playwright/test';
import { chooseFile } from './choose-file.ts';
import { LoginScreen } from './login.ts';
import { Shell } from './shell.ts';

/** The candidate's profile: its progress, the list of sections, and the section that is open. */
export class ProfileScreen {
  readonly progress: Locator;
  readonly resume: Locator;
  readonly signing: Locator;
  readonly application: Locator;
  readonly disclaimer: Locator;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.progress = page.locator('app-profile-status');
    this.resume = page.locator('app-resume');
    this.signing = page.locator('app-complete-and-sign');
    this.application = page.locator('app-application-of-employment-sign');
    this.disclaimer = page.locator('app-disclaimer-complete');
  }

  /** Signs in and opens the profile from the side menu. */
  static async open(page: Page, who: string): Promise<ProfileScreen> {
    const login = await LoginScreen.open(page);
    await login.signIn(`${who}@carrowmede.test`);
    await new Shell(page).choose('User Settings', 'Update My Profile');
    return new ProfileScreen(page);
  }

  /** A row of the list; its picture says "Complete" or "To do". */
  section(name: string): Locator {
    return this.#page.locator('app-candidate-profile-list ion-item').filter({ hasText: name });
  }

  /** A card of what is to be signed. */
  card(name: string): Locator {
    return this.signing.locator('app-sign-card').filter({ hasText: name });
  }

  mark(place: Locator, name: 'Complete' | 'To do'): Locator {
    return place.getByRole('img', { name });
  }

  async back(): Promise<void> {
    await this.#page
      .locator('app-section-back')
      .locator('visible=true')
      .getByRole('button', { name: 'Back' })
      .click();
  }

  async upload(file: { name: string; content: string }): Promise<void> {
    const button = this.resume.getByRole('button', { name: 'Upload File' });
    const buffer = Buffer.from(file.content);
    await chooseFile(button, { name: file.name, mimeType: 'application/pdf', buffer });
  }

  async answer(name: string): Promise<void> {
    await this.#page.getByRole('alertdialog').getByRole('button', { name, exact: true }).click();
  }
}
