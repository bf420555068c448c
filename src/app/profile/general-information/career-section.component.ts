import { Component, computed, inject, type OnInit } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { CustomSelectComponent } from '@app/ui/custom-select/custom-select.component';
import { ShownDirective } from '@app/ui/field/shown.directive';
import { FormSectionComponent } from '../section-parts/form-section.component';
import { CareerChoices } from './career-choices';
import { GeneralInformationState } from './general-information.state';

/** What the candidate does, and in which kind of work. */
@Component({
  selector: 'app-career-section',
  imports: [CustomSelectComponent, FormField, FormSectionComponent, ShownDirective],
  template: `
    <app-form-section heading="My Career" note="We find jobs for you by these answers.">
      <app-custom-select
        label="Career Field"
        [multiSelect]="false"
        [mandatorySelection]="true"
        [dataList]="lists()?.offerings"
        [formField]="form.offeringId"
        (onChange)="state.follow(choices.onOffringChange())"
      />
      <app-custom-select
        [label]="choices.labelOf('Profession')"
        [dataList]="choices.professions()"
        [formField]="form.professionIds"
        (onChange)="state.follow(choices.onProfessionChange())"
      />
      <app-custom-select
        [label]="choices.labelOf('Specialty')"
        [waitsFor]="choices.waitsForProfession()"
        [dataList]="choices.specialties()"
        [formField]="form.specialtyIds"
        (onChange)="choices.onSpecialityChange()"
      />
      <app-custom-select
        [label]="choices.labelOf('Primary Specialty')"
        [multiSelect]="false"
        [waitsFor]="choices.waitsForSpecialty()"
        [dataList]="choices.primarySpecialties()"
        [formField]="form.primarySpecialtyId"
      />
      <app-custom-select
        *appShown="form.shiftIds"
        label="Shift Preference"
        [dataList]="lists()?.shifts"
        [formField]="form.shiftIds"
      />
      <app-custom-select
        *appShown="form.employmentTypeIds"
        label="Type of Employment"
        [dataList]="choices.jobTypes()"
        [formField]="form.employmentTypeIds"
      />
    </app-form-section>
  `,
})
export class CareerSectionComponent implements OnInit {
  private readonly state = inject(GeneralInformationState);
  protected readonly choices = inject(CareerChoices);

  protected readonly form = this.state.form;
  protected readonly lists = computed(() => this.state.lists());

  ngOnInit(): void {
    this.choices.start();
  }
}
