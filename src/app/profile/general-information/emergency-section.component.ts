import { Component, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { beginWithCapital } from '@app/core/forms/spelling';
import { CustomSelectComponent } from '@app/ui/custom-select/custom-select.component';
import { ShownDirective } from '@app/ui/field/shown.directive';
import { TextFieldComponent } from '@app/ui/text-field/text-field.component';
import { PlaceFieldsComponent } from '../places/place-fields.component';
import { FormSectionComponent } from '../section-parts/form-section.component';
import { GeneralInformationState } from './general-information.state';

/** Whom the agency calls when something happens to the candidate. */
@Component({
  selector: 'app-emergency-section',
  imports: [
    CustomSelectComponent,
    FormField,
    FormSectionComponent,
    PlaceFieldsComponent,
    ShownDirective,
    TextFieldComponent,
  ],
  template: `
    <app-form-section
      heading="Emergency Contact"
      note="Whom we call if something happens to you at work."
    >
      <app-text-field
        *appShown="form.emergencyContactName"
        label="Emergency Contact Name"
        [spelling]="capital"
        [formField]="form.emergencyContactName"
      />
      <app-custom-select
        *appShown="form.relationToEmergencyContact"
        label="Relation To Emergency Contact"
        [multiSelect]="false"
        [dataList]="state.lists()?.relationships ?? []"
        [formField]="form.relationToEmergencyContact"
      />
      <app-text-field
        *appShown="form.emergencyPhoneNumber"
        label="Emergency Contact Phone Number"
        type="tel"
        mask="(000) 000-0000"
        [formField]="form.emergencyPhoneNumber"
      />
      <app-text-field
        *appShown="form.emergencyEmail"
        label="Emergency Contact Email"
        type="email"
        [formField]="form.emergencyEmail"
      />
      @if (state.lists(); as lists) {
        <app-place-fields
          name="Emergency Contact"
          [lists]="lists"
          [country]="form.emergencyContactCountryId"
          [state]="form.emergencyContactStateId"
          [city]="form.emergencyContactAddressCity"
          [zip]="form.emergencyContactAddressZipCode"
          [placeId]="form.emergencyContactZipcodeDataId"
        >
          <app-text-field
            *appShown="form.emergencyContactaddress"
            label="Emergency Contact Address"
            [spelling]="capital"
            [formField]="form.emergencyContactaddress"
          />
        </app-place-fields>
      }
    </app-form-section>
  `,
})
export class EmergencySectionComponent {
  protected readonly state = inject(GeneralInformationState);

  protected readonly form = this.state.form.candidateContactDetails;
  protected readonly capital = beginWithCapital;
}
