import type { Locator, Page } from '@playwright/test';

type Group = 'Assignments' | 'Compliance' | 'Applications' | 'Pay Details' | 'Profile' | 'Per Diem';

/** The list of notifications, group by group. */
export class NotificationsScreen {
  readonly element: Locator;
  readonly cards: Locator;
  readonly titles: Locator;
  readonly loadMore: Locator;

  constructor(page: Page) {
    this.element = page.locator('app-notification:not(.ion-page-hidden)');
    this.cards = this.element.locator('app-notification-card');
    this.titles = this.cards.getByRole('heading');
    this.loadMore = this.element.getByRole('button', { name: 'Load More' });
  }

  group(name: Group): Locator {
    return this.element.getByRole('button', { name: new RegExp(`^${name}`) });
  }

  card(title: string): Locator {
    return this.cards.filter({ hasText: title });
  }

  /** Opens what a notification speaks of. */
  async view(name: Group, title: string): Promise<void> {
    const group = this.group(name);
    if ((await group.getAttribute('aria-expanded')) !== 'true') await group.click();
    await this.card(title).getByRole('button', { name: 'View' }).click();
  }
}

/** The form that rates the app, the agency or a facility. */
export class FeedbackScreen {
  readonly element: Locator;
  readonly facility: Locator;
  readonly submit: Locator;

  constructor(page: Page) {
    this.element = page.locator('app-feedback');
    this.facility = this.element.locator('app-custom-select');
    this.submit = this.element.getByRole('button', { name: 'Submit Feedback' });
  }

  async rate(name: 'Bad' | 'Good'): Promise<void> {
    await this.element.getByRole('radio', { name, exact: true }).check();
  }

  async choose(option: string): Promise<void> {
    await this.element.getByRole('button', { name: option }).click();
  }
}
