import { Component, computed, inject, input } from '@angular/core';
import { OverlayService } from '@app/core/feedback/overlay.service';
import type { JobDetailsRecord } from '../../calls/job-details-record';
import type { JobMatchDetails } from '../../calls/job-replies';
import { placeLine } from '../../job-texts';
import { FacilityMapComponent } from '../facility-map.component';
import { FactListComponent } from '../fact-list.component';
import { communityLines, facilityFacts, linesOf } from '../job-facts';
import { JobTextComponent } from '../job-text.component';

/** The facility that the job is at. */
@Component({
  selector: 'app-facility-segment',
  imports: [FacilityMapComponent, FactListComponent, JobTextComponent],
  templateUrl: './facility-segment.component.html',
  styleUrl: './segment.scss',
})
export class FacilitySegmentComponent {
  private readonly overlays = inject(OverlayService);

  readonly job = input.required<JobDetailsRecord>();
  readonly match = input<JobMatchDetails>();

  protected readonly facts = computed(() => facilityFacts(this.job(), this.match()));
  protected readonly facility = computed(() => this.job().facilityDetails ?? {});
  protected readonly requirements = computed(() =>
    linesOf(this.facility().facilitySpecificRequirementsMobile),
  );
  protected readonly community = computed(() => communityLines(this.job()));
  protected readonly place = computed(() => {
    const { city, stateCode } = this.job();
    return city && stateCode ? placeLine(this.job()) : '';
  });

  /** Facilities often give their address without "https://". */
  protected openWebsite(website: string): void {
    void this.overlays.openBrowser(/^https?:/i.test(website) ? website : `https://${website}`);
  }
}
