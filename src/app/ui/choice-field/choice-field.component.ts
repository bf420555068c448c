import { Component, input, model, output } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import type { OptionList } from '@app/core/preference/job-preference';
import { ChoiceButtonComponent } from '../field/choice-button.component';
import { FieldLabelComponent } from '../field/field-label.component';
import { FormFieldWidget } from '../field/form-field-widget';

/** One list of a job preference: shows what was chosen, and asks its screen for the sheet to choose from. */
@Component({
  selector: 'app-choice-field',
  imports: [ChoiceButtonComponent, FieldLabelComponent],
  template: `
    <label [for]="id" [appLabelOf]="this"></label>
    <button
      icon="/assets/icon/icon-angle-down.svg"
      [appChoiceOf]="this"
      [text]="text()"
      [isOpen]="false"
      (click)="choose.emit()"
    ></button>
    @if (error(); as message) {
      <p class="app-error" [id]="errorId">{{ message }}</p>
    }
  `,
})
export class ChoiceFieldComponent
  extends FormFieldWidget
  implements FormValueControl<OptionList | undefined>
{
  readonly value = model<OptionList | undefined>();
  readonly text = input.required<string>();
  readonly choose = output();
}
