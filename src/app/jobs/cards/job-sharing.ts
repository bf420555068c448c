import { inject, Service } from '@angular/core';
import { ShareSheet } from '@app/core/device/share-sheet';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import type { JobRecord } from '@app/core/jobs/job-record';
import { apiPath } from '@app/core/requests/api-paths';
import { SessionStore } from '@app/core/session/session-store';
import { environment } from '@app/core/settings/environment';

/** Passes a job on with a link that opens it. */
@Service()
export class JobSharing {
  private readonly device = inject(ShareSheet);
  private readonly feedback = inject(FeedbackService);
  private readonly session = inject(SessionStore);

  async share({ jobId }: Pick<JobRecord, 'jobId'>): Promise<void> {
    const { name = '' } = this.session.getOrganizationInfo();
    const outcome = await this.device.share({
      text: `Take a look at this job from ${name}`,
      url: apiPath(environment.agencyConfig.webUrl ?? '', 'user', 'job', jobId, 'details'),
    });
    if (outcome === 'copied') await this.feedback.presentToast('Link copied', { duration: 2000 });
  }
}
