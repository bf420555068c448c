import { Component, input } from '@angular/core';
import type { FormFieldWidget } from './form-field-widget';

/** A widget's label. Its star is for the eye: a screen reader hears "required" from the field. */
@Component({
  selector: 'label[appLabelOf], legend[appLabelOf], span[appLabelOf]',
  template: `
    {{ appLabelOf().label() }}<span aria-hidden="true" [hidden]="!appLabelOf().required()"></span>
  `,
  styles: `
    span::before {
      /* Joined to the last word: the star never stands in a line of its own. */
      content: '\\2060*';
      margin-inline-start: 0.25em;
      color: var(--app-danger);
    }
  `,
})
export class FieldLabelComponent {
  readonly appLabelOf = input.required<FormFieldWidget>();
}
