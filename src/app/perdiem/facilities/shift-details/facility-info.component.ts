import { Component, computed, input } from '@angular/core';
import { placeLine } from '@app/core/jobs/job-texts';
import type { FacilityShiftDetails } from '@app/search/facility-records';
import { FactListComponent } from '@app/ui/fact-list/fact-list.component';
import { linesOf } from '@app/ui/fact-list/facts';
import { FormattedTextComponent } from '@app/ui/formatted-text/formatted-text.component';
import { WebsiteComponent } from '@app/ui/formatted-text/website.component';
import { FacilityMapComponent } from '@app/ui/map-view/facility-map.component';
import { facilityFacts, type FacilityRecord } from './facility-facts';

/** The facility itself, and where it lies. */
@Component({
  selector: 'app-facility-info',
  imports: [FacilityMapComponent, FactListComponent, FormattedTextComponent, WebsiteComponent],
  template: `
    @if (facts().length > 0) {
      <section class="app-card">
        <h3>Overview</h3>
        <app-fact-list [facts]="facts()" />
      </section>
    }
    @if (requirements().length > 0) {
      <section class="app-card">
        <h3>Requirements</h3>
        <ul>
          @for (requirement of requirements(); track $index) {
            <li>{{ requirement }}</li>
          }
        </ul>
      </section>
    }
    @if (details().hospitalInformation || details().webSite) {
      <section class="app-card">
        <h3>Details</h3>
        @if (details().hospitalInformation; as text) {
          <app-formatted-text [text]="text" />
        }
        @if (details().webSite; as address) {
          <app-website label="Facility Website" [address]="address" />
        }
      </section>
    }
    @if (place() || hasPosition()) {
      <section class="app-card">
        <h3>Location</h3>
        @if (place()) {
          <p>{{ place() }}</p>
        }
        @if (hasPosition()) {
          <app-facility-map [facility]="facility()" />
        }
      </section>
    }
  `,
  styleUrl: './info.scss',
})
export class FacilityInfoComponent {
  readonly facility = input.required<FacilityRecord>();
  readonly details = input.required<FacilityShiftDetails>();

  protected readonly facts = computed(() => facilityFacts(this.details()));
  protected readonly requirements = computed(() =>
    linesOf(this.details().facilitySpecificRequirements),
  );
  protected readonly place = computed(() => placeLine(this.facility()));
  protected readonly hasPosition = computed(() => {
    const { latitude, longitude } = this.facility();
    return !!latitude && !!longitude;
  });
}
