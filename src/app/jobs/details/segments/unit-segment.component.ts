import { Component, computed, input } from '@angular/core';
import { FactListComponent } from '@app/ui/fact-list/fact-list.component';
import { FormattedTextComponent } from '@app/ui/formatted-text/formatted-text.component';
import type { JobDetailsRecord } from '../../job-details-record';
import { certificateNames, unitDescription, unitFacts } from '../job-facts';

/** The unit or practice that the job belongs to. */
@Component({
  selector: 'app-unit-segment',
  imports: [FactListComponent, FormattedTextComponent],
  template: `
    @if (facts().length > 0) {
      <section>
        <h3>Overview</h3>
        <app-fact-list [facts]="facts()" />
      </section>
    }
    @if (certificates(); as names) {
      <section>
        <h3>Requirements</h3>
        <app-fact-list [facts]="[{ label: 'Certifications/Tests', value: names }]" />
      </section>
    }
    @if (description(); as text) {
      <section>
        <h3>Highlights</h3>
        <app-formatted-text [text]="text" />
      </section>
    } @else if (isJobPending()) {
      <section aria-hidden="true">
        <span class="app-skeleton"></span>
        <span class="app-skeleton"></span>
        <span class="app-skeleton"></span>
      </section>
    }
  `,
  styleUrl: './segment.scss',
})
export class UnitSegmentComponent {
  readonly job = input.required<JobDetailsRecord>();
  readonly isJobPending = input(false);

  protected readonly facts = computed(() => unitFacts(this.job()));
  protected readonly certificates = computed(() => certificateNames(this.job()));
  protected readonly description = computed(() => unitDescription(this.job()));
}
