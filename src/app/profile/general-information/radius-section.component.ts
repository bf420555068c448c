import { Component, computed, inject } from '@angular/core';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { CustomCheckboxComponent } from '@app/ui/custom-checkbox/custom-checkbox.component';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { RadiusPreference } from '../general-information-records';
import { GeneralInformationState } from './general-information.state';
import { RADIUS_TYPES, RadiusFilters } from './radius-filters';

/** The radius filters, one card each. */
@Component({
  selector: 'app-radius-section',
  imports: [CustomButtonsComponent, CustomCheckboxComponent, IconComponent],
  template: `
    <section class="app-card">
      <h2>Radius Filter</h2>
      <p class="note">How far from a place you are willing to work.</p>
      @for (entry of entries(); track $index) {
        <article>
          <h3>{{ placeOf(entry) }}</h3>
          <button
            type="button"
            class="app-icon-button"
            [attr.aria-label]="'Remove ' + placeOf(entry)"
            (click)="filters.removeRadius(entry)"
          >
            <app-icon src="/assets/icon/trash.svg" />
          </button>
          <p>Miles: {{ entry.miles }}</p>
          <p>From: {{ entry.fromType }}</p>
          <custom-checkbox
            label="Preferred"
            [disabled]="hasPreferred() && !entry.preferred"
            [checked]="entry.preferred ?? false"
            (checkedChange)="filters.onCheckPreferred(entry, $event === true)"
          />
        </article>
      }
      @if (filters.availableRadiusFromList().length > 0) {
        <app-custom-buttons
          buttonText="Add Radius Filter"
          buttonType="app-btn-primary-outline"
          (click)="filters.openRadiusAddDialog()"
        />
      }
    </section>
  `,
  styleUrl: './radius-section.component.scss',
})
export class RadiusSectionComponent {
  private readonly state = inject(GeneralInformationState);
  protected readonly filters = inject(RadiusFilters);

  protected readonly entries = computed(() => this.state.info().radiusDTOS);
  protected readonly hasPreferred = computed(() => this.entries().some((each) => each.preferred));

  protected placeOf({ city, zipCode, fromType }: RadiusPreference): string {
    const place = [city, zipCode].filter(Boolean).join(' ');
    return place || (RADIUS_TYPES.find((each) => each.value === fromType)?.label ?? fromType);
  }
}
