import { Service, inject } from '@angular/core';
import { errorHandler } from '@app/core/base-page';
import type { JobRecord } from '@app/core/jobs/job-record';
import { ErrorHandleMode } from '@app/core/requests/http-params';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { SessionStore } from '@app/core/session/session-store';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { WaitService } from '@app/core/feedback/wait.service';
import { firstValueFrom } from 'rxjs';
import { JobChanges } from './job-changes';
import { JobService } from './job.service';

/** Who tapped a heart has to hear that it didn't stay. */
const params = errorHandler(ErrorHandleMode.TOAST);

/** The jobs that a person wants to find again: a candidate's on the platform, a visitor's on the device. */
@Service()
export class FavouriteJobs {
  private readonly changes = inject(JobChanges);
  private readonly jobs = inject(JobService);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);
  private readonly wait = inject(WaitService);

  /** Whether the job is a favourite afterwards; a failed call changes nothing, and is shown. */
  async toggle(job: JobRecord): Promise<boolean> {
    const favourite = !job.favourite;
    if (!this.session.isUserLoggedIn()) {
      const others = this.stored.filter(({ jobId }) => jobId !== job.jobId);
      this.storage.setRecord(
        StorageKeys.KEY_FAV_JOBS,
        favourite ? [...others, { ...job, favourite }] : others,
      );
      this.changes.tell([job.jobId], { favourite });
      return favourite;
    }
    const call = favourite
      ? this.jobs.addToFavouriteJob(job.jobId, params)
      : this.jobs.removeFromFavouriteJob(job.jobId, params);
    return (await this.succeeds(call)) ? favourite : !favourite;
  }

  /** False when the platform refused, which has been shown. */
  async add(jobs: readonly JobRecord[]): Promise<boolean> {
    const jobIds = jobs.map(({ jobId }) => jobId);
    if (this.session.isUserLoggedIn()) {
      return this.succeeds(this.jobs.addFavouriteJobs(jobIds, params));
    }
    const others = this.stored.filter(({ jobId }) => !jobIds.includes(jobId));
    const added = jobs.map((job) => ({ ...job, favourite: true }));
    this.storage.setRecord(StorageKeys.KEY_FAV_JOBS, [...others, ...added]);
    this.changes.tell(jobIds, { favourite: true });
    return true;
  }

  /** A visitor's. */
  get stored(): readonly JobRecord[] {
    return this.storage.getList(StorageKeys.KEY_FAV_JOBS);
  }

  private succeeds(call: ReturnType<JobService['addToFavouriteJob']>): Promise<boolean> {
    return firstValueFrom(this.wait.wrap(call)).then(
      () => true,
      () => false,
    );
  }
}
