import { Service, inject } from '@angular/core';
import { GlobalService } from '@app/core/global.service';
import { PageRouter } from '@app/core/navigation/page-router';

const ADDRESS = '/user/dashboard';

/** The home screen of candidates, with the agency's newest word. */
@Service()
export class HomeDoor {
  private readonly global = inject(GlobalService);
  private readonly pages = inject(PageRouter);

  openNews(): Promise<boolean> {
    const { notificationSubject } = this.global;
    return this.pages.goOrTell(ADDRESS, {}, () => notificationSubject.next({ isRefreshed: true }));
  }
}
