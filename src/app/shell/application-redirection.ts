import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { SubmittalApi } from '@app/core/api/submittal-api';
import type { SubmittalCurrentStatus } from '@app/core/api/submittal-records';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { WaitService } from '@app/core/feedback/wait.service';
import { GlobalService } from '@app/core/global.service';
import { JobService } from '@app/jobs/job.service';
import { firstValueFrom } from 'rxjs';
import type { PushNotificationData } from './notification.service';

const GONE = [
  'WITHDRAWN',
  'SUBMITTED_REDIRECT',
  'SUBMITTED_DECLINED_BY_CLIENT',
  'SUBMITTED_CLIENT_DECLINED',
  'DORMANT_SUBMITTAL',
];
const OFFERS = ['OFFERED', 'MOBILE_EXTENSION_OFFER'];

/** Leads from a notification to its application, as it stands by now: it may be old when it is tapped. */
@Service()
export class ApplicationRedirection {
  private readonly api = inject(SubmittalApi);
  private readonly feedback = inject(FeedbackService);
  private readonly global = inject(GlobalService);
  private readonly jobs = inject(JobService);
  private readonly router = inject(Router);
  private readonly wait = inject(WaitService);

  /** False when it isn't known how the application stands. */
  async follow(data: PushNotificationData): Promise<boolean> {
    const { jobSubmittalId, subCategory = '' } = data;
    if (!jobSubmittalId || jobSubmittalId === 'null') return false;
    const request = this.wait.wrap(this.api.getSubmitttalCurrentStatus(jobSubmittalId));
    const status = await firstValueFrom(request).catch(() => undefined);
    if (!status) return false;
    if (GONE.includes(subCategory)) await this.suggestJobs(data);
    else if (subCategory.includes('SUBMITTED_TO_CLIENT')) {
      await this.suggestJobs(data, 'SUBMITTED_TO_CLIENT');
    } else if (!OFFERS.includes(subCategory) && isRemoved(status)) await this.suggestJobs(data);
    else await this.showApplication(data, status);
    return true;
  }

  private async showApplication(
    data: PushNotificationData,
    status: SubmittalCurrentStatus,
  ): Promise<void> {
    const { submissionStatusCode: code, jobStatus } = status;
    if (code === 'BOOKED' || code === 'OFFER_ACCEPTED') {
      await this.tell(
        'You have already accepted this offer. Please go to the home tab to review your booked details.',
      );
      await this.router.navigateByUrl('/user/dashboard');
    } else if (code === 'OFFER_REJECTED' || code === 'WITHDRAWN' || jobStatus === 'CLOSED') {
      await this.tell('This job is no longer available');
      await this.suggestJobs(data);
    } else {
      const { jobId, jobSubmittalId, jobTypeId, offeringId } = data;
      await this.router.navigateByUrl('/user/submittals');
      const push = { jobId, jobSubmittalId, jobTypeId, offeringId, status };
      this.global.submittalPushNotificationData.next(push);
    }
  }

  private async suggestJobs(
    { jobId }: PushNotificationData,
    action = 'NO_RECENT_ACTIVITY',
  ): Promise<void> {
    await this.jobs.navigateToJobBoard({ action, ...(jobId && { jobId: Number(jobId) }) });
  }

  private async tell(message: string): Promise<void> {
    await this.feedback.tell({ hiderHeader: true, message });
  }
}

function isRemoved({ submittalStatusActionId }: SubmittalCurrentStatus): boolean {
  return submittalStatusActionId === 'REMOVE_SUBMITTAL_FROM_SCREEN';
}
