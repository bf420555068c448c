import { inject, Service } from '@angular/core';
import { PageRouter } from '@app/core/navigation/page-router';
import { JobPreferenceService } from '@app/core/preference/job-preference.service';
import { sessionState } from '@app/core/session/session-bound';
import type { SearchPreference } from '@app/search/criteria-rules';

/** The lists of jobs, opened on what somebody came for. */
@Service()
export class JobSearchDoor {
  private readonly pages = inject(PageRouter);
  private readonly preferences = inject(JobPreferenceService);

  private readonly passing = sessionState((): SearchPreference | undefined => undefined);

  /** The jobs that a notification has announced. */
  openMatches(path: string, notificationId: string): Promise<boolean> {
    return this.pages.go(path, { fromNotification: true, notificationId });
  }

  /** Per-diem work by these criteria, for this once: what the candidate has saved to search by stays. */
  openShifts(criteria: SearchPreference): Promise<boolean> {
    this.passing.set(criteria);
    this.preferences.searchAnew();
    return this.pages.go('/user/job', { fromPerDiem: true }, () => this.passing.set(undefined));
  }

  /** For the list: it takes them away when it opens. */
  takeCriteria(): SearchPreference | undefined {
    const criteria = this.passing();
    this.passing.set(undefined);
    return criteria;
  }

  /** One job above the list. */
  openJob(path: string, jobId: string | undefined): Promise<boolean> {
    return this.pages.go(path, { jobId });
  }
}
