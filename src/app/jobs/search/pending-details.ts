import { HttpErrorResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { askAnew, lastLeaving } from '@app/core/navigation/asked-here';
import { LastNotice } from '@app/core/notices/last-notice';
import { gaveUp } from '@app/core/requests/failures';
import { ResponseHandler } from '@app/core/requests/response-handler';
import { WantedWork } from '@app/core/session/wanted-work';
import { defer } from 'rxjs';
import { CardActions } from '../cards/card-actions';
import { JobCalls } from '../job-calls';

/** Opens the details that a sign-in, a shared link or a notification leads to. */
@Service({ autoProvided: false })
export class PendingDetails {
  private readonly actions = inject(CardActions);
  private readonly feedback = inject(FeedbackService);
  private readonly jobs = inject(JobCalls);
  private readonly lastNotice = inject(LastNotice);
  private readonly responses = inject(ResponseHandler);
  private readonly wanted = inject(WantedWork);

  private linked?: string | undefined;

  /** The details themselves forget what they went on with. */
  async open(linkedJobId: string | undefined): Promise<void> {
    const { job, shift } = this.wanted;
    // Back from another page, the address still names the job that was closed before.
    const isNewLink = linkedJobId !== undefined && linkedJobId !== this.linked;
    this.linked = linkedJobId;
    // Also for who comes back to them.
    if (job || isNewLink || shift) askAnew();
    if (job) await this.actions.goToJobDetail(job);
    else if (isNewLink) await this.openJob(linkedJobId);
    if (shift) await this.actions.goToShiftDetail(shift);
  }

  /** Whoever is led here again may want the same job. */
  forget(): void {
    this.linked = undefined;
  }

  private async openJob(jobId: string): Promise<void> {
    const leaving = lastLeaving();
    // A link can name what no address can hold, like "..".
    const request = this.lastNotice.ask(defer(() => this.jobs.getJobDetailsById(jobId)));
    const job = await request.catch((error: unknown) => {
      this.tellMissing(error);
      return undefined;
    });
    // Another notification may have led elsewhere meanwhile.
    if (leaving !== lastLeaving()) return;
    if (job?.jobId) await this.actions.goToJobDetail(job);
    else if (job !== undefined) this.tellMissing();
  }

  /** Links live longer than jobs. After another failure the same one can be tried again. */
  private tellMissing(error?: unknown): void {
    const isGone = !(error instanceof HttpErrorResponse) || error.status === 404;
    if (isGone && error !== gaveUp) {
      void this.feedback.presentToast('This job is no longer available.');
      return;
    }
    this.linked = undefined;
    this.responses.tellFailure(error);
  }
}
