import { Component, model } from '@angular/core';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { FieldLabelComponent } from '../field/field-label.component';
import { FormFieldWidget } from '../field/form-field-widget';

/** A switch in a form: `<app-toggle-field label="International" [formField]="form.international" />`. */
@Component({
  selector: 'app-toggle-field',
  imports: [FieldLabelComponent, IonToggle],
  template: `
    <ion-toggle
      [id]="id"
      justify="space-between"
      [checked]="checked() === true"
      [disabled]="disabled() || readonly()"
      (ionChange)="checked.set($event.detail.checked)"
      (ionBlur)="touch.emit()"
      ><span [appLabelOf]="this"></span
    ></ion-toggle>
    @if (error(); as message) {
      <p class="app-error">{{ message }}</p>
    }
  `,
  styles: `
    ion-toggle {
      display: grid;
      align-items: center;
      width: 100%;
      min-height: var(--app-touch);
    }
  `,
})
export class ToggleFieldComponent extends FormFieldWidget {
  /** A form's value; a record that was never asked holds null. */
  readonly checked = model<boolean | null | undefined>(false);
}
