import { Component, computed, input } from '@angular/core';
import type { JobDetailsRecord } from '../../calls/job-details-record';
import { FactListComponent } from '../fact-list.component';
import { certificateNames, unitDescription, unitFacts } from '../job-facts';
import { JobTextComponent } from '../job-text.component';

/** The unit or practice that the job belongs to. */
@Component({
  selector: 'app-unit-segment',
  imports: [FactListComponent, JobTextComponent],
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
        <app-job-text [text]="text" />
      </section>
    }
  `,
  styleUrl: './segment.scss',
})
export class UnitSegmentComponent {
  readonly job = input.required<JobDetailsRecord>();

  protected readonly facts = computed(() => unitFacts(this.job()));
  protected readonly certificates = computed(() => certificateNames(this.job()));
  protected readonly description = computed(() => unitDescription(this.job()));
}
