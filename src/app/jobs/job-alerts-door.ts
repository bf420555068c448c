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
    if (!preferenceId) return this.pages.go(ADDRESS);
    const { matchingJobSubject } = this.global;
    return this.pages.goOrTell(ADDRESS, { preferenceId }, () =>
      matchingJobSubject.next({ isMyAlert: true, preferenceId }),
    );
  }

  askAvailability(): Promise<boolean> {
    const wish = { showAvailability: true };
    return this.pages.goOrTell(ADDRESS, wish, () =>
      this.global.myAlertPNSubject.next({ fromNotification: true, ...wish }),
    );
  }

  /** Auto submit was switched on: the alerts tell what it means for them. */
  async tellAutoSubmit(): Promise<void> {
    this.global.isFromQuickApply = true;
    await this.pages.go(ADDRESS, {}, () => (this.global.isFromQuickApply = false));
  }
}
