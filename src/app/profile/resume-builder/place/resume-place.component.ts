import { Component, input } from '@angular/core';
import { type FieldTree, FormField } from '@angular/forms/signals';
import { beginWithCapital } from '@app/core/forms/spelling';
import type { AddressLists } from '@app/core/profile/place-rules';
import { ShownDirective } from '@app/ui/field/shown.directive';
import { TextFieldComponent } from '@app/ui/text-field/text-field.component';
import { PlaceFieldsComponent } from '../../places/place-fields.component';
import type { ResumePlace } from './resume-place';

/** Country, state and city of a school or an employer. */
@Component({
  selector: 'app-resume-place',
  imports: [FormField, PlaceFieldsComponent, ShownDirective, TextFieldComponent],
  template: `
    @let fields = place();
    @if (fields.international().value()) {
      <app-text-field
        *appShown="fields.country"
        label="Country"
        [spelling]="capital"
        [formField]="fields.country"
      />
      <app-text-field
        *appShown="fields.state"
        label="State"
        [spelling]="capital"
        [formField]="fields.state"
      />
      <app-text-field
        *appShown="fields.city"
        label="City"
        [spelling]="capital"
        [formField]="fields.city"
        (valueChange)="setAlso(fields.cityText, $event)"
      />
    } @else {
      <app-place-fields
        [lists]="lists()"
        [country]="fields.countryId"
        [state]="fields.stateId"
        [city]="fields.city"
        (placeChanged)="setAlso(fields.cityText, $event?.city)"
      />
    }
    <app-text-field
      *appShown="fields.cityText"
      label="City"
      [spelling]="capital"
      [formField]="fields.cityText"
      (valueChange)="setAlso(fields.city, $event)"
    />
  `,
  styles: ':host { display: contents; }',
})
export class ResumePlaceComponent {
  readonly place = input.required<FieldTree<ResumePlace>>();
  readonly lists = input.required<AddressLists>();

  protected readonly capital = beginWithCapital;

  /** Where the city is both chosen and typed, it is one answer: the last one given. */
  protected setAlso(other: FieldTree<string | null>, city?: string | number | null): void {
    if (!other().hidden()) other().value.set(city ? String(city) : null);
  }
}
