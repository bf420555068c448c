import { inject, Service } from '@angular/core';
import { OverlayService } from '@app/core/feedback/overlay.service';
import type { JobRecord } from '@app/core/jobs/job-record';
import type { CardTap } from '@app/ui/list/card-tap';

type MarkTap = Extract<CardTap, { readonly event: Event }>;

/** Tells why a job is marked as hot or featured. */
@Service()
export class JobMarks {
  private readonly overlays = inject(OverlayService);

  /** `ofList`: what a list has to say of all its featured jobs. */
  async showHotJobDetails(
    { type, event }: MarkTap,
    job: JobRecord,
    ofList = job.carouselMessage,
  ): Promise<void> {
    const message = type === 'HotJob' ? job.hotJobDisplay : ofList;
    if (message) await this.overlays.showInfoPopover(event, message);
  }
}
