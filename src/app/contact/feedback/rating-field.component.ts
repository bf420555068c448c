import { Component, model } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { FieldLabelComponent } from '@app/ui/field/field-label.component';
import { FormFieldWidget } from '@app/ui/field/form-field-widget';

const steps = [
  { value: 1, id: 'angry', name: 'Very bad' },
  { value: 2, id: 'sad', name: 'Bad' },
  { value: 3, id: 'dumb', name: 'Neither good nor bad' },
  { value: 4, id: 'happy', name: 'Good' },
  { value: 5, id: 'loving', name: 'Very good' },
] as const;

/** Five faces, from 1 to 5. */
@Component({
  selector: 'app-rating-field',
  imports: [FieldLabelComponent],
  template: `
    <span class="label" [id]="id" [appLabelOf]="this"></span>
    <div class="faces" role="radiogroup" [attr.aria-labelledby]="id">
      @for (step of steps; track step.value) {
        <label>
          <input
            type="radio"
            name="rating"
            [id]="'emoji' + step.id"
            [attr.aria-label]="step.name"
            [checked]="value() === step.value"
            (change)="value.set(step.value)"
          />
          <img [src]="'/assets/feedback/' + step.id + '-emoji.png'" alt="" width="44" height="44" />
        </label>
      }
    </div>
  `,
  styleUrl: './rating-field.component.scss',
})
export class RatingFieldComponent
  extends FormFieldWidget
  implements FormValueControl<number | null>
{
  readonly value = model<number | null>(null);

  protected readonly steps = steps;
}
