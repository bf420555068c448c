import { inject } from '@angular/core';
import { errorHandler } from '@app/core/base-page';
import { WaitService } from '@app/core/feedback/wait.service';
import { ErrorHandleMode } from '@app/core/requests/http-params';
import { ResponseHandler } from '@app/core/requests/response-handler';
import { sessionState } from '@app/core/session/session-bound';
import { environment } from '@app/core/settings/environment';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { firstValueFrom, forkJoin } from 'rxjs';
import type { JobApplicationReply, JobApplicationRequest } from './job-application';
import { JobSearchCalls } from './job-search-calls';

/** Sends applications: each arrives once, or the person hears that it didn't. */
export abstract class JobApplicationCalls extends JobSearchCalls {
  private readonly responses = inject(ResponseHandler);
  protected readonly storage = inject(LocalStorageService);
  protected readonly wait = inject(WaitService);

  /** Jobs whose application was sent, and nobody knows whether it arrived. */
  private readonly unanswered = sessionState((): readonly number[] => []);

  /** None when it failed, which has been shown. */
  protected async apply(request: JobApplicationRequest): Promise<JobApplicationReply | undefined> {
    const { jobIds } = request;
    const params = errorHandler(ErrorHandleMode.SKIP);
    const address = this.paths.candidate(environment.baseConst, 'jobs', 'apply');
    const call = this.http.post<JobApplicationReply | null>(address, request, { params });
    let reply: JobApplicationReply | undefined;
    try {
      const isIn =
        jobIds.some((id) => this.unanswered().includes(id)) && (await this.areApplied(jobIds));
      reply = isIn ? {} : ((await firstValueFrom(this.wait.wrap(call))) ?? {});
    } catch (error) {
      reply = await this.findUnanswered(jobIds, error);
    } finally {
      // Jobs that stay picked would be applied for at the next sign-in on this device.
      this.storage.setItem(StorageKeys.KEY_SELECTED_JOB_IDS, '[]');
    }
    if (reply) this.changes.tell(jobIds, { applied: true });
    return reply;
  }

  /** An application whose answer was lost may have arrived: it must not be sent again, nor count as failed. */
  private async findUnanswered(
    jobIds: readonly number[],
    error: unknown,
  ): Promise<JobApplicationReply | undefined> {
    const areIn = await this.areApplied(jobIds).catch(() => undefined);
    const others = this.unanswered().filter((id) => !jobIds.includes(id));
    this.unanswered.set(areIn === undefined ? [...others, ...jobIds] : others);
    if (areIn) return {};
    await this.responses.tell(error);
    return undefined;
  }

  private async areApplied(jobIds: readonly number[]): Promise<boolean> {
    const requests = jobIds.map((id) => this.getJobDetailsById(id));
    const jobs = await firstValueFrom(this.wait.wrap(forkJoin(requests)));
    return jobs.every((job) => job.applied);
  }
}
