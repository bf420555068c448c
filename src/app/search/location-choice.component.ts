/*
 * Shows the place part of the search criteria and reports each change to its parent. It keeps no
 * criteria of its own: every handler derives a new object from the `criteria` input and emits it
 * through `changed`, so the display moves on only when the parent passes the new value back in.
 */
import { Component, inject, input, output, viewChild } from '@angular/core';
import { OverlayService } from '@app/core/feedback/overlay.service';
import type { CityZipOption } from '@app/core/select-option';
import { choiceText } from '@app/ui/choice-field/choice-text';
import { ChoiceRowComponent } from '@app/ui/choice-row/choice-row.component';
import { CustomSelectComponent } from '@app/ui/custom-select/custom-select.component';
import { IconComponent } from '@app/ui/icon/icon.component';
import { typedWhole } from '@app/ui/text-field/mask';
import type { CitySearch } from './city-search';
import { type SearchPreference, withoutCriterion } from './criteria-rules';
import { withCity } from './location-rules';

/** Where somebody looks for work: at some facilities, or in some states, or around a city. */
@Component({
  selector: 'app-location-choice',
  imports: [ChoiceRowComponent, CustomSelectComponent, IconComponent],
  templateUrl: './location-choice.component.html',
  styleUrl: './location-choice.component.scss',
})
export class LocationChoiceComponent {
  private readonly overlays = inject(OverlayService);

  readonly criteria = input.required<SearchPreference>();
  readonly city = input.required<CitySearch>();
  readonly facilitiesWanted = output();
  readonly statesWanted = output();
  /** The criteria with another city or distance. */
  readonly changed = output<SearchPreference>();

  protected readonly note = choiceText;
  /**
   * Required, so reading it before the view has been created throws; `chooseCity` reads it only on
   * demand.
   */
  private readonly citySelect = viewChild.required(CustomSelectComponent);

  protected chooseCity(): void {
    // The city search is begun before the select opens on top of it.
    this.city().begin();
    void this.citySelect().openModal();
  }

  protected setCity(city: unknown): void {
    this.changed.emit(withCity(this.criteria(), city as CityZipOption | null));
  }

  protected setMiles(field: HTMLInputElement): void {
    const typed = typedWhole(field.value);
    // Empty text and "0" both become null, meaning no distance, and the field is then cleared;
    // "25" gives 25 and stays visible. Each entry also resets `radiusPref`, so an earlier value
    // can't linger beside the typed one.
    const radius = Number(typed) || null;
    field.value = radius ? typed : '';
    this.changed.emit({ ...this.criteria(), radius, radiusPref: null });
  }

  protected removeDistance(): void {
    this.changed.emit(withoutCriterion(this.criteria(), 'radius'));
  }

  protected async explain(event: Event): Promise<void> {
    await this.overlays.showInfoPopover(
      event,
      'To search by city or distance, please select only one state.',
    );
  }
}
