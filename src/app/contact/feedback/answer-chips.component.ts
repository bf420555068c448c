import { Component, input, model } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { FieldLabelComponent } from '@app/ui/field/field-label.component';
import { FormFieldWidget } from '@app/ui/field/form-field-widget';

/** Short answers of which any number fits. */
@Component({
  selector: 'app-answer-chips',
  imports: [FieldLabelComponent],
  template: `
    <span class="label" [id]="id" [appLabelOf]="this"></span>
    <div class="chips" role="group" [attr.aria-labelledby]="id">
      @for (option of options(); track option) {
        <button
          type="button"
          [attr.aria-pressed]="value().includes(option)"
          (click)="toggle(option)"
        >
          {{ option }}
        </button>
      }
    </div>
  `,
  styleUrl: './answer-chips.component.scss',
})
export class AnswerChipsComponent
  extends FormFieldWidget
  implements FormValueControl<readonly string[]>
{
  readonly options = input<readonly string[] | null>();
  readonly value = model<readonly string[]>([]);

  protected toggle(option: string): void {
    const others = this.value().filter((each) => each !== option);
    this.value.set(others.length < this.value().length ? others : [...others, option]);
  }
}
