import { Service, inject } from '@angular/core';
import { GlobalService } from '@app/core/global.service';
import { type PageQuery, PageRouter } from '@app/core/navigation/page-router';

/** The timecards, opened on those that were declined. */
@Service()
export class TimecardsDoor {
  private readonly global = inject(GlobalService);
  private readonly pages = inject(PageRouter);

  /** `notice` names the notification that tells of it. False: the person stayed elsewhere. */
  async openDeclined(notice: PageQuery): Promise<boolean> {
    this.global.isFromNotification = true;
    const isShown = await this.pages.go('/user/timesheet', notice);
    if (!isShown) this.global.isFromNotification = false;
    return isShown;
  }
}
