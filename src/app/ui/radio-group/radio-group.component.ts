import { Component, input, model } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { FieldLabelComponent } from '../field/field-label.component';
import { FormFieldWidget } from '../field/form-field-widget';

export interface RadioOption<Value> {
  readonly label: string;
  readonly value: Value;
}

export const YES_NO: readonly RadioOption<boolean>[] = [
  { label: 'Yes', value: true },
  { label: 'No', value: false },
];

/**
 * A few options of which one can be chosen, and given up again by a second tap.
 * `<app-radio-group label="Charge Nurse" [options]="YES_NO" [formField]="form.chargeNurse" />`
 */
@Component({
  selector: 'app-radio-group',
  imports: [FieldLabelComponent],
  templateUrl: './radio-group.component.html',
  styleUrl: './radio-group.component.scss',
})
export class RadioGroupComponent<Value>
  extends FormFieldWidget
  implements FormValueControl<Value | null | undefined>
{
  readonly options = input.required<readonly RadioOption<Value>[]>();
  /** A second tap doesn't give the answer up: one of the options always holds. */
  readonly isFixed = input(false);
  readonly value = model<Value | null>();

  protected leave({ relatedTarget }: FocusEvent, group: HTMLElement): void {
    if (!group.contains(relatedTarget as Node | null)) this.touch.emit();
  }

  /** Older records hold some ids as texts. */
  protected isChosen(value: Value): boolean {
    return String(this.value()) === String(value);
  }

  protected tap(value: Value): void {
    this.value.set(this.isChosen(value) && !this.isFixed() ? null : value);
  }
}
