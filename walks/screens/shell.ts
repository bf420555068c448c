import { expect, type Locator, type Page } from '@playwright/test';

/** What surrounds every screen: the side menu and a candidate's tab bar. */
export class Shell {
  readonly tabs: Locator;
  readonly menu: Locator;
  readonly maintenance: Locator;
  readonly offline: Locator;
  readonly splash: Locator;
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
    this.tabs = page.getByRole('navigation', { name: 'Main' });
    this.menu = page.getByRole('navigation', { name: 'Menu', exact: true });
    this.maintenance = page.getByRole('alertdialog', { name: 'Maintenance Downtime' });
    this.offline = page.getByText('No Internet connection found.');
    this.splash = page.locator('img[src*="logo-frames"]');
  }

  async openMenu(): Promise<void> {
    const button = this.#page.getByRole('button', { name: 'menu' }).locator('visible=true').first();
    // The one first found may belong to the page just left, and go with it.
    await expect(async () => {
      if (!(await this.menu.isVisible())) await button.click({ timeout: 2000 });
    }).toPass();
    await this.menu.waitFor();
  }

  /** Opens an entry of the side menu; its group comes first. */
  async choose(...labels: readonly string[]): Promise<void> {
    await this.openMenu();
    for (const name of labels) await this.menu.getByRole('button', { name, exact: true }).click();
  }

  async openTab(name: string): Promise<void> {
    await this.tabs.getByRole('button', { name }).click();
  }

  /** Opens a group of the open menu and gives its entries. */
  async openGroup(name: string): Promise<Locator> {
    const header = this.#page.getByRole('button', { name, exact: true });
    const group = this.menu.getByRole('listitem').filter({ has: header });
    await group.locator(header).click();
    return group.getByRole('listitem');
  }

  async logOut(): Promise<void> {
    await this.openMenu();
    await this.#page.getByRole('button', { name: 'Log Out' }).click();
  }

  title(name: string): Locator {
    return this.#page.getByRole('heading', { name, level: 1 }).locator('visible=true');
  }
}
