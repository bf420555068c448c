import { Component, input, model } from '@angular/core';
import { FieldLabelComponent } from '../field/field-label.component';
import { FormFieldWidget } from '../field/form-field-widget';
import { TickComponent } from '../pick-list/tick.component';

/**
 * The app's tick box: `<custom-checkbox label="Currently employed" [formField]="form.presentlyEmployed" />`,
 * or without a form `[(checked)]`.
 */
@Component({
  selector: 'custom-checkbox',
  imports: [FieldLabelComponent, TickComponent],
  templateUrl: './custom-checkbox.component.html',
  styleUrl: './custom-checkbox.component.scss',
})
export class CustomCheckboxComponent extends FormFieldWidget {
  /** A form's value; a record that was never asked holds null. */
  readonly checked = model<boolean | null | undefined>(false);
  /** The label is there for screen readers only. */
  readonly hideLabel = input(false);
  readonly labelClass = input<string>();

  /** Flips the box, as a tap does. */
  onClick(): void {
    if (this.disabled() || this.readonly()) return;
    this.checked.update((checked) => !checked);
    this.touch.emit();
  }
}
