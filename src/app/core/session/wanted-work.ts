import { inject, Service } from '@angular/core';
import { GlobalService } from '../global.service';
import type { JobHandOver, ShiftHandOver } from '../hand-over';
import type { CustomPayPackageDTO } from '../preference/job-preference';
import { JobPreferenceService } from '../preference/job-preference.service';

export interface Wanted {
  readonly job?: JobHandOver | undefined;
  readonly shift?: ShiftHandOver | undefined;
  /** As the visitor has shaped it for the job. */
  readonly payPackage?: CustomPayPackageDTO | undefined;
}

/** What a visitor needs an account for: it waits until the person is back there, or gives the account up. */
@Service()
export class WantedWork {
  private readonly global = inject(GlobalService);
  private readonly preferences = inject(JobPreferenceService);

  get job(): JobHandOver | undefined {
    return this.global.jobDetailRecord;
  }

  get shift(): ShiftHandOver | undefined {
    return this.global.shiftDetailRecord;
  }

  get all(): Wanted {
    return { job: this.job, shift: this.shift, payPackage: this.preferences.getJobPayPackage() };
  }

  /** Beside another job or shift; a pay package is that of the last one. */
  keep({ job, shift, payPackage }: Wanted): void {
    if (job) this.global.jobDetailRecord = job;
    if (shift) this.global.shiftDetailRecord = shift;
    this.preferences.resetJobPayPackage();
    if (payPackage) this.preferences.setJobPayPackage(payPackage);
  }

  forgetJob(): void {
    this.global.jobDetailRecord = undefined;
  }

  forgetShift(): void {
    this.global.shiftDetailRecord = undefined;
  }

  forget(): void {
    this.forgetJob();
    this.forgetShift();
    this.preferences.resetJobPayPackage();
  }
}
