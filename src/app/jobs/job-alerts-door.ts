import { inject, Service } from '@angular/core';
import { GlobalService } from '@app/core/global.service';
import { PageRouter } from '@app/core/navigation/page-router';

const ADDRESS = '/user/my-alerts';

/** The job alerts, opened on what somebody came for. */
@Service()
export class JobAlertsDoor {
  private readonly global = inject(GlobalService);
  private readonly pages = inject(PageRouter);

  /** The jobs that one alert has found. */
  openMatches(preferenceId: string | undefined): Promise<boolean> {
    return this.pages.go(ADDRESS, { preferenceId });
  }

  askAvailability(): Promise<boolean> {
    return this.pages.go(ADDRESS, { showAvailability: true });
  }

  /** Auto submit was switched on: the alerts tell what it means for them. */
  async tellAutoSubmit(): Promise<void> {
    this.global.isFromQuickApply = true;
    await this.pages.go(ADDRESS, {}, () => (this.global.isFromQuickApply = false));
  }
}
