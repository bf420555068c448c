import { Service, inject } from '@angular/core';
import { type PageQuery, PageRouter } from '@app/core/navigation/page-router';

/** The timecards, opened on those that were declined. */
@Service()
export class TimecardsDoor {
  private readonly pages = inject(PageRouter);

  /** `notice` names the notification that tells of it. False: the person stayed elsewhere. */
  openDeclined(notice: PageQuery): Promise<boolean> {
    return this.pages.lead('/user/timesheet', notice);
  }
}
