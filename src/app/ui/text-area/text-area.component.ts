import { Component, input, model } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { FieldLabelComponent } from '../field/field-label.component';
import { FormFieldWidget } from '../field/form-field-widget';

/** Text of several lines: `<app-text-area label="Notes" [formField]="licenseForm.notes" />`. */
@Component({
  selector: 'app-text-area',
  imports: [FieldLabelComponent],
  template: `
    <label [for]="id" [appLabelOf]="this"></label>
    <textarea
      #area
      class="app-box"
      autocomplete="off"
      [id]="id"
      [rows]="rows()"
      [placeholder]="placeholder()"
      [value]="value() ?? ''"
      [disabled]="disabled()"
      [readOnly]="readonly()"
      [attr.maxlength]="maxLength()"
      [attr.aria-required]="required()"
      [attr.aria-invalid]="isWrong()"
      [attr.aria-describedby]="error() ? errorId : null"
      (input)="value.set(area.value)"
      (blur)="touch.emit()"
    ></textarea>
    @if (error(); as message) {
      <p class="app-error" [id]="errorId">{{ message }}</p>
    }
  `,
  styles: `
    textarea {
      display: block;
      resize: vertical;
    }
  `,
})
export class TextAreaComponent
  extends FormFieldWidget
  implements FormValueControl<string | null | undefined>
{
  readonly rows = input(4);
  readonly placeholder = input('');
  readonly maxLength = input<number>();
  readonly value = model<string | null | undefined>('');
}
