import { Component, input } from '@angular/core';
import type { FormFieldWidget } from './form-field-widget';

/** A widget's label. Its star is for the eye, where an answer can be given: a screen reader hears "required" from the field. */
@Component({
  selector: 'label[appLabelOf], legend[appLabelOf], span[appLabelOf]',
  template: `
    {{ appLabelOf().label() }}
    <span
      class="app-star"
      aria-hidden="true"
      [hidden]="!appLabelOf().required() || appLabelOf().disabled()"
    ></span>
  `,
})
export class FieldLabelComponent {
  readonly appLabelOf = input.required<FormFieldWidget>();
}
