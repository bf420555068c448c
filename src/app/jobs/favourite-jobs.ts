import { inject, Service } from '@angular/core';
import type { JobRecord } from '@app/core/jobs/job-record';
import { ChangeSending } from '@app/core/requests/change-sending';
import { changeOnce } from '@app/core/requests/send-once';
import { SessionStore } from '@app/core/session/session-store';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { firstValueFrom, forkJoin, type Observable } from 'rxjs';
import { JobCalls } from './job-calls';
import { JobChanges } from './job-changes';

/** The jobs that a person wants to find again: a candidate's on the platform, a visitor's on the device. */
@Service()
export class FavouriteJobs {
  private readonly changes = inject(JobChanges);
  private readonly jobs = inject(JobCalls);
  private readonly sending = inject(ChangeSending);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);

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
      ? this.jobs.addToFavouriteJob(job.jobId)
      : this.jobs.removeFromFavouriteJob(job.jobId);
    return (await this.change(call, [job.jobId], favourite)) ? favourite : !favourite;
  }

  /** False when the platform refused, which has been shown. */
  async add(jobs: readonly JobRecord[]): Promise<boolean> {
    const jobIds = jobs.map(({ jobId }) => jobId);
    if (this.session.isUserLoggedIn()) {
      return this.change(this.jobs.addFavouriteJobs(jobIds), jobIds, true);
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

  private async change(
    call: Observable<unknown>,
    jobIds: readonly number[],
    favourite: boolean,
  ): Promise<boolean> {
    const change = changeOnce({
      isDone: async () => {
        const details = jobIds.map((id) => this.jobs.getJobDetailsById(id));
        const jobs = await firstValueFrom(forkJoin(details));
        return jobs.every((job) => Boolean(job.favourite) === favourite);
      },
      send: () => firstValueFrom(call),
    });
    const isChanged = await this.sending.send(change);
    if (isChanged) this.changes.tell(jobIds, { favourite });
    return isChanged;
  }
}
