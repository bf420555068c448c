import { DestroyRef, inject, Service } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { JobRecord } from '@app/core/jobs/job-record';
import { hasId } from '@app/core/same-id';
import { defer, finalize, map, type Observable, Subject } from 'rxjs';

/** What a person can change of a job. */
export type JobChange = Partial<Pick<JobRecord, 'applied' | 'favourite'>>;

/** Gives a job as it is now; a job that hasn't changed stays the same record. */
type Newest = <Job extends Pick<JobRecord, 'jobId'>>(job: Job) => Job;

/** One job can stand in several lists and sheets at once: what is changed in one of them shows in all. */
@Service()
export class JobChanges {
  private readonly changes = new Subject<Newest>();

  tell(jobIds: readonly number[], change: JobChange): void {
    this.changes.next((job) => (hasId(jobIds, job.jobId) ? { ...job, ...change } : job));
  }

  /**
   * Hears of every change for as long as the caller lives; to be called where it is constructed. For a list:
   * `follow((newest) => this.jobs.update((jobs) => jobs.map(newest)))`; for a sheet: `follow((newest) =>
   * this.job.update(newest))`.
   */
  follow(update: (newest: Newest) => void): void {
    this.changes.pipe(takeUntilDestroyed(inject(DestroyRef))).subscribe(update);
  }

  /** A reply about one job. What is changed while it is on its way, the platform may not have known. */
  keepDuring<Job extends Pick<JobRecord, 'jobId'>>(request: Observable<Job>): Observable<Job> {
    return defer(() => {
      const since: Newest[] = [];
      const listening = this.changes.subscribe((newest) => since.push(newest));
      return request.pipe(
        map((job) => since.reduce((known, newest) => newest(known), job)),
        finalize(() => listening.unsubscribe()),
      );
    });
  }
}
