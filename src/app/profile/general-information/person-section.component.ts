import { Component, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { beginWithCapital } from '@app/core/forms/spelling';
import { ShownDirective } from '@app/ui/field/shown.directive';
import { TextFieldComponent } from '@app/ui/text-field/text-field.component';
import { FormSectionComponent } from '../section-parts/form-section.component';
import { GeneralInformationState } from './general-information.state';

/** Who the candidate is, and how to reach them. */
@Component({
  selector: 'app-person-section',
  imports: [FormField, FormSectionComponent, ShownDirective, TextFieldComponent],
  template: `
    <app-form-section heading="My Information" note="This is how we reach you.">
      <app-text-field
        *appShown="form.firstName"
        label="First Name"
        autocomplete="given-name"
        [spelling]="capital"
        [formField]="form.firstName"
      />
      <app-text-field
        *appShown="form.middleName"
        label="Middle Name"
        autocomplete="additional-name"
        [formField]="form.middleName"
      />
      <app-text-field
        *appShown="form.lastName"
        label="Last Name"
        autocomplete="family-name"
        [spelling]="capital"
        [formField]="form.lastName"
      />
      <app-text-field
        *appShown="form.email"
        label="Email"
        type="email"
        autocomplete="email"
        [formField]="form.email"
        (touch)="state.checkEmail()"
      />
      <app-text-field
        *appShown="form.phone"
        label="Phone Number"
        type="tel"
        autocomplete="tel-national"
        mask="(000) 000-0000"
        [formField]="form.phone"
      />
    </app-form-section>
  `,
})
export class PersonSectionComponent {
  protected readonly state = inject(GeneralInformationState);

  protected readonly form = this.state.form.candidateContactDetails;
  protected readonly capital = beginWithCapital;
}
