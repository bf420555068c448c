import { Component, computed, inject, input } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { addDate } from '@app/core/calculations';
import { beginWithCapital } from '@app/core/forms/spelling';
import { CustomCheckboxComponent } from '@app/ui/custom-checkbox/custom-checkbox.component';
import { CustomSelectComponent } from '@app/ui/custom-select/custom-select.component';
import { DateFieldComponent } from '@app/ui/date-field/date-field.component';
import { TextAreaComponent } from '@app/ui/text-area/text-area.component';
import { TextFieldComponent } from '@app/ui/text-field/text-field.component';
import type { EmploymentField } from './employment-fields';
import { EmploymentHistoryState } from './employment-history.state';

/** One field of the employment form, drawn as its row in the list of fields says. */
@Component({
  selector: 'app-employment-field',
  imports: [
    CustomCheckboxComponent,
    CustomSelectComponent,
    DateFieldComponent,
    FormField,
    TextAreaComponent,
    TextFieldComponent,
  ],
  template: `
    @let row = field();
    @switch (row.widget) {
      @case ('text') {
        <app-text-field
          [label]="label()"
          [type]="row.mask ? 'tel' : 'text'"
          [mask]="row.mask"
          [spelling]="capital"
          [formField]="form[row.name]"
        />
      }
      @case ('lines') {
        <app-text-area [label]="label()" [formField]="form[row.name]" />
      }
      @case ('digits') {
        <app-text-field
          inputmode="numeric"
          [label]="label()"
          [mask]="row.mask"
          [prefix]="row.prefix ?? ''"
          [formField]="form[row.name]"
        />
      }
      @case ('day') {
        <app-date-field
          display="MMM d, y"
          [label]="label()"
          [fromDate]="firstDay"
          [toDate]="lastDay"
          [formField]="form[row.name]"
        />
      }
      @case ('choice') {
        <app-custom-select
          [label]="label()"
          [multiSelect]="false"
          [dataList]="options()"
          [formField]="form[row.name]"
          (onChange)="state.clear(row.clears)"
        />
      }
      @case ('choices') {
        <app-custom-select [label]="label()" [dataList]="options()" [formField]="form[row.name]" />
      }
      @case ('tick') {
        <custom-checkbox
          [label]="label()"
          [formField]="form[row.name]"
          (checkedChange)="state.clear(row.clears)"
        />
      }
    }
  `,
  styles: ':host { display: contents; }',
})
export class EmploymentFieldComponent {
  protected readonly state = inject(EmploymentHistoryState);

  readonly field = input.required<EmploymentField>();

  protected readonly form = this.state.form;
  protected readonly label = computed(() => {
    const { label, labels } = this.field();
    return labels?.[this.state.info().employmentHistoryType] ?? label;
  });
  protected readonly options = computed(() => this.state.optionsOf(this.field().list));
  protected readonly firstDay = addDate(undefined, -50, 'y');
  protected readonly lastDay = addDate(undefined, 20, 'y');
  protected readonly capital = beginWithCapital;
}
