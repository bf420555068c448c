import { Service, inject } from '@angular/core';
import { GlobalService } from '@app/core/global.service';
import { PageRouter } from '@app/core/navigation/page-router';

const ADDRESS = '/user/my-alerts';

/** The job alerts, opened on what somebody came for; a page that is shown already hears of it by an event. */
@Service()
export class JobAlertsDoor {
  private readonly global = inject(GlobalService);
  private readonly pages = inject(PageRouter);

  /** The jobs that one alert has found. */
  openMatches(preferenceId: string | undefined): Promise<boolean> {
    if (!preferenceId || !this.pages.isShown(ADDRESS)) {
      return this.pages.go(ADDRESS, { preferenceId });
    }
    this.global.matchingJobSubject.next({ isMyAlert: true, preferenceId });
    return Promise.resolve(true);
  }

  askAvailability(): Promise<boolean> {
    if (!this.pages.isShown(ADDRESS)) return this.pages.go(ADDRESS, { showAvailability: true });
    this.global.myAlertPNSubject.next({ fromNotification: true, showAvailability: true });
    return Promise.resolve(true);
  }

  /** Auto submit was switched on: the alerts tell what it means for them. */
  async tellAutoSubmit(): Promise<void> {
    this.global.isFromQuickApply = true;
    if (!(await this.pages.go(ADDRESS))) this.global.isFromQuickApply = false;
  }
}
