import { Component, computed, input } from '@angular/core';
import type { FacilityShiftDetails } from '@app/search/facility-records';
import { FactListComponent } from '@app/ui/fact-list/fact-list.component';
import { FormattedTextComponent } from '@app/ui/formatted-text/formatted-text.component';
import { type FacilityRecord, trimAndJoinCertificates, unitFacts } from './facility-facts';

/** The unit or department that the shifts are in. */
@Component({
  selector: 'app-unit-info',
  imports: [FactListComponent, FormattedTextComponent],
  template: `
    @if (facts().length > 0) {
      <section class="app-card">
        <h3>Overview</h3>
        <app-fact-list [facts]="facts()" />
      </section>
    }
    @if (certificates(); as names) {
      <section class="app-card">
        <h3>Requirements</h3>
        <app-fact-list [facts]="[{ label: 'Certifications/Test', value: names }]" />
      </section>
    }
    @if (details().unitDescription; as text) {
      <section class="app-card">
        <h3>Description</h3>
        <app-formatted-text [text]="text" />
      </section>
    }
  `,
  styleUrl: './info.scss',
})
export class UnitInfoComponent {
  readonly facility = input.required<FacilityRecord>();
  readonly details = input.required<FacilityShiftDetails>();

  protected readonly facts = computed(() => unitFacts(this.facility(), this.details()));
  protected readonly certificates = computed(() => trimAndJoinCertificates(this.details()));
}
