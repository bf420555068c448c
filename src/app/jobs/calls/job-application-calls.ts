import { inject } from '@angular/core';
import { errorHandler } from '@app/core/base-page';
import { WaitService } from '@app/core/feedback/wait.service';
import { ErrorHandleMode } from '@app/core/requests/http-params';
import { ResponseHandler } from '@app/core/requests/response-handler';
import { notKnownYet, sendOnce } from '@app/core/requests/send-once';
import { sessionState } from '@app/core/session/session-bound';
import { environment } from '@app/core/settings/environment';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { defer, firstValueFrom, forkJoin } from 'rxjs';
import type { JobApplicationReply, JobApplicationRequest } from './job-application';
import { JobSearchCalls } from './job-search-calls';

/** Sends applications: each arrives once, or the person hears that it didn't. */
export abstract class JobApplicationCalls extends JobSearchCalls {
  private readonly responses = inject(ResponseHandler);
  protected readonly storage = inject(LocalStorageService);
  protected readonly wait = inject(WaitService);

  /** The answers that went with the last application of which nobody knows whether it has arrived. */
  private readonly unanswered = sessionState((): JobApplicationRequest | undefined => undefined);
  private readonly sendApplication = sendOnce({
    arrived: async ({ jobIds }: JobApplicationRequest) => {
      const jobs = await firstValueFrom(forkJoin(jobIds.map((id) => this.getJobDetailsById(id))));
      return jobs.every((job) => job.applied) || undefined;
    },
    send: async (isIn: true | undefined, request) => {
      if (isIn) return hasSameAnswers(request, this.unanswered()) ? {} : firstAnswersCount;
      this.unanswered.set(request);
      const params = errorHandler(ErrorHandleMode.SKIP);
      const address = this.paths.candidate(environment.baseConst, 'jobs', 'apply');
      const call = this.http.post<JobApplicationReply | null>(address, request, { params });
      return (await firstValueFrom(call)) ?? {};
    },
  });

  /** None when it failed, which has been shown. */
  protected async apply(request: JobApplicationRequest): Promise<JobApplicationReply | undefined> {
    const { jobIds } = request;
    try {
      const sending = defer(() => this.sendApplication(request));
      const reply = await firstValueFrom(this.wait.wrap(sending));
      this.changes.tell(jobIds, { applied: true });
      return reply;
    } catch (error) {
      await this.responses.tell(error);
      if (error === notKnownYet) void this.follow(jobIds);
      return undefined;
    } finally {
      // Jobs that stay picked would be applied for at the next sign-in on this device.
      this.storage.setItem(StorageKeys.KEY_SELECTED_JOB_IDS, '[]');
    }
  }

  /** Once it is known, every list shows the job as what it is. */
  private async follow(jobIds: readonly number[]): Promise<void> {
    if (await this.sendApplication.hasArrived()) this.changes.tell(jobIds, { applied: true });
  }
}

/** No call changes what has been sent with an application. */
const firstAnswersCount: JobApplicationReply = {
  message:
    'Your application arrived at the first try, with the answers you gave then. Please tell your recruiter what has changed since.',
};

const hasSameAnswers = (one: JobApplicationRequest, other?: JobApplicationRequest) =>
  JSON.stringify(one) === JSON.stringify(other);
