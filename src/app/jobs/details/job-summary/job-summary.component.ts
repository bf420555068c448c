import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { DashboardApi } from '@app/core/api/dashboard-api';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { IconComponent } from '@app/ui/icon/icon.component';
import { RoleLineComponent } from '@app/ui/list/role-line.component';
import type { JobDetailsRecord } from '../../job-details-record';
import type { JobMatchDetails } from '../../job-replies';
import { isFromSubmittals } from '../shown-job';
import { isCompared, matchPercentage, summaryTexts } from './job-summary-texts';

/** What decides about a job: what it is and pays, where, when, and how well the candidate fits. */
@Component({
  selector: 'app-job-summary',
  imports: [IconComponent, RoleLineComponent],
  templateUrl: './job-summary.component.html',
  styleUrls: ['../../../ui/list/card.scss', './job-summary.component.scss'],
})
export class JobSummaryComponent {
  private readonly dashboard = inject(DashboardApi);
  private readonly overlays = inject(OverlayService);

  readonly job = input.required<JobDetailsRecord>();
  readonly match = input<JobMatchDetails>();
  readonly isMatchPending = input(false);
  /** Why only this agency has the job. */
  readonly exclusiveMessage = input<string | null>();
  /** Why the job is featured. */
  readonly carouselMessage = input<string>();
  readonly isAutoOffer = input(false);
  readonly mapWanted = output();

  protected readonly texts = computed(() => summaryTexts(this.job(), new Date()));
  protected readonly percentage = computed(() => matchPercentage(this.job(), this.match()));
  protected readonly isPercentagePending = computed(
    () => this.isMatchPending() && isCompared(this.job()),
  );
  private readonly picture = computed(() => {
    const { clientId, hasClientImage } = this.job();
    const isShown = clientId && hasClientImage && !isFromSubmittals(this.job());
    return isShown ? this.dashboard.getClientImgUrl(clientId) : undefined;
  });
  protected readonly shownPicture = linkedSignal(this.picture);

  protected explain(event: Event, message: string | null | undefined): void {
    if (message) void this.overlays.showInfoPopover(event, message);
  }

  protected explainAutoOffer(event: Event): void {
    this.explain(
      event,
      'This facility may extend offers without interviewing; be prepared to accept if selected.',
    );
  }
}
