import { computed, inject, Service, signal } from '@angular/core';
import { isAliedAndNursing } from '@app/core/jobs/job-pay-rules';
import { JobType, SortField } from '@app/core/options';
import type { JobPreferenceRecord } from '@app/core/preference/job-preference';
import { SessionStore } from '@app/core/session/session-store';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { JobService } from '../job.service';

const allFacilities = { name: 'All Facilities', value: SortField.AllFacilities };

/** What the list is sorted by: chosen by hand and remembered, or as it suits the job type. */
@Service({ autoProvided: false })
export class ListOrder {
  private readonly jobs = inject(JobService);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);

  readonly field = signal<SortField>(SortField.HighestPay);
  private readonly jobType = signal<JobType | undefined>(JobType.Travel);
  /** What was found for somebody has an order of its own: that of the own search waits with it. */
  private readonly isFound = signal(false);
  readonly choices = computed(() => {
    const isVisitor = !this.session.isUserLoggedIn();
    const forFacilities = isVisitor && this.jobType() === JobType.PerDiem ? [allFacilities] : [];
    return [...forFacilities, ...this.jobs.sortByList].map(({ name: label, value }) => ({
      label,
      value,
    }));
  });

  /** Nobody chose this order, so it isn't remembered either. */
  suit(jobType: JobType | undefined, preference: JobPreferenceRecord): void {
    this.jobType.set(jobType);
    this.isFound.set(preference.ownSearch !== undefined);
    this.field.set(this.suitable(jobType, preference));
  }

  /** False when the list is in this order already. */
  choose(field: SortField): boolean {
    if (field === this.field()) return false;
    this.storage.setItem(this.key, field);
    this.field.set(field);
    return true;
  }

  private suitable(jobType: JobType | undefined, { offerings }: JobPreferenceRecord): SortField {
    const isPerDiem = jobType === JobType.PerDiem;
    if (!this.session.isUserLoggedIn()) return isPerDiem ? SortField.AllFacilities : this.stored;
    const isNearby =
      isPerDiem ||
      (jobType === JobType.Local && isAliedAndNursing(String(offerings?.[0]?.value), jobType));
    return isNearby ? SortField.ClosestToHome : this.stored;
  }

  private get stored(): SortField {
    const stored = this.storage.getItem(this.key);
    return (
      this.jobs.sortByList.find(({ value }) => value === stored)?.value ?? SortField.HighestPay
    );
  }

  private get key(): string {
    if (this.isFound()) return 'sortOnMatches';
    return this.session.isUserLoggedIn() ? 'sortOnRegisteredUser' : 'sortOnUnregisteredUser';
  }
}
