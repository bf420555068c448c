import { Component, computed, input } from '@angular/core';
import { placeLine } from '@app/core/jobs/job-texts';
import { FactListComponent } from '@app/ui/fact-list/fact-list.component';
import { linesOf } from '@app/ui/fact-list/facts';
import { FormattedTextComponent } from '@app/ui/formatted-text/formatted-text.component';
import { WebsiteComponent } from '@app/ui/formatted-text/website.component';
import { FacilityMapComponent } from '@app/ui/map-view/facility-map.component';
import type { JobDetailsRecord } from '../../job-details-record';
import type { JobMatchDetails } from '../../job-replies';
import { communityLines, facilityFacts } from '../job-facts';

/** The facility that the job is at. */
@Component({
  selector: 'app-facility-segment',
  imports: [FacilityMapComponent, FactListComponent, FormattedTextComponent, WebsiteComponent],
  templateUrl: './facility-segment.component.html',
  styleUrl: './segment.scss',
})
export class FacilitySegmentComponent {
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
}
