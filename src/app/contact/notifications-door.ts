import { Service, inject } from '@angular/core';
import { PageRouter } from '@app/core/navigation/page-router';

const ADDRESS = '/user/notifications';

/** The list of notifications, opened on what a push speaks of. */
@Service()
export class NotificationsDoor {
  private readonly pages = inject(PageRouter);

  /** It leads on to the timecards, whose way back ends in the list. */
  openTimecards(kind: { category?: string; subcategory?: string }): Promise<boolean> {
    return this.pages.go(ADDRESS, kind);
  }
}
