import { Component, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { CustomSelectComponent } from '@app/ui/custom-select/custom-select.component';
import { CareerChoices } from './career-choices';
import { MONTHS, yearsBefore } from './career-rules';
import { GeneralInformationState } from './general-information.state';

/** Years of experience, which follow from the month in which the candidate began. */
@Component({
  selector: 'app-experience-field',
  imports: [CustomSelectComponent, FormField],
  template: `
    <fieldset class="app-field">
      <legend class="label">
        Years of Experience
        @if (form.yearOfExpPrimaryProf().required()) {
          <span class="app-star" aria-hidden="true"></span>
        }
      </legend>
      <p>Since when have you worked in your profession?</p>
      <div>
        <app-custom-select
          label="Month"
          [multiSelect]="false"
          [sortData]="false"
          [dataList]="months"
          [formField]="form.experienceStartMonth"
          (onChange)="choices.calculateExperience()"
        />
        <app-custom-select
          label="Year"
          [multiSelect]="false"
          [sortData]="false"
          [dataList]="years"
          [formField]="form.experienceStartYear"
          (onChange)="choices.calculateExperience()"
        />
      </div>
      <output>{{ figure() }}</output>
    </fieldset>
  `,
  styleUrl: './experience-field.component.scss',
})
export class ExperienceFieldComponent {
  protected readonly choices = inject(CareerChoices);
  protected readonly form = inject(GeneralInformationState).form;

  protected readonly months = MONTHS;
  protected readonly years = yearsBefore(new Date());

  protected figure(): string {
    const years = this.form.yearOfExpPrimaryProf().value();
    return years === null ? '' : `${years} ${years === 1 ? 'year' : 'years'}`;
  }
}
