import { Component, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { beginWithCapital } from '@app/core/forms/spelling';
import { ShownDirective } from '@app/ui/field/shown.directive';
import { TextFieldComponent } from '@app/ui/text-field/text-field.component';
import { PlaceFieldsComponent } from '../places/place-fields.component';
import { FormSectionComponent } from '../section-parts/form-section.component';
import { GeneralInformationState } from './general-information.state';

/** Where the candidate lives between assignments. */
@Component({
  selector: 'app-address-section',
  imports: [
    FormField,
    FormSectionComponent,
    PlaceFieldsComponent,
    ShownDirective,
    TextFieldComponent,
  ],
  template: `
    <app-form-section
      heading="Tax Home"
      note="Where you live between assignments. The distance to a job counts from here."
    >
      @if (state.lists(); as lists) {
        <app-place-fields
          name="Tax Home"
          [lists]="lists"
          [country]="form.countryId"
          [state]="form.stateId"
          [city]="form.city"
          [zip]="form.zipcode"
          [placeId]="form.zipcodeId"
        >
          <app-text-field
            *appShown="form.address1"
            label="Tax Home Address"
            autocomplete="street-address"
            [spelling]="capital"
            [formField]="form.address1"
          />
        </app-place-fields>
      }
    </app-form-section>
  `,
})
export class AddressSectionComponent {
  protected readonly state = inject(GeneralInformationState);

  protected readonly form = this.state.form.candidateContactDetails;
  protected readonly capital = beginWithCapital;
}
