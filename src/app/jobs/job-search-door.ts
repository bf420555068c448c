import { Service, inject } from '@angular/core';
import { GlobalService } from '@app/core/global.service';
import { PageRouter } from '@app/core/navigation/page-router';

/** The lists of jobs, opened on what somebody came for; a page that is shown already hears of it by an event. */
@Service()
export class JobSearchDoor {
  private readonly global = inject(GlobalService);
  private readonly pages = inject(PageRouter);

  /** The jobs that a notification has announced. */
  openMatches(path: string, notificationId: string): Promise<boolean> {
    if (!this.pages.isShown(path)) {
      return this.pages.go(path, { fromNotification: true, notificationId });
    }
    this.global.matchingJobSubject.next({ isNewJobMatch: true, notificationId });
    return Promise.resolve(true);
  }

  /** One job above the list. */
  openJob(path: string, jobId: string | undefined): Promise<boolean> {
    if (!jobId || !this.pages.isShown(path)) return this.pages.go(path, { jobId });
    this.global.notificationSubject.next({ subcategory: 'PAY_DETAILS', jobId });
    return Promise.resolve(true);
  }
}
