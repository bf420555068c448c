import { Component, inject, input } from '@angular/core';
import type { SelectOption } from '@app/core/select-option';
import { type ChipCriterion, CriteriaFormState } from './criteria-form.state';

/** A criterion whose few options all stand on the page, to be tapped on and off. */
@Component({
  selector: 'app-option-chips',
  template: `
    <h3>{{ name() }}</h3>
    <div class="chips" role="group" [attr.aria-label]="name()">
      @for (option of options(); track option.value) {
        <button
          type="button"
          class="chip"
          [attr.aria-pressed]="form.isOn(criterion(), option)"
          (click)="form.toggle(criterion(), option)"
        >
          {{ option.label }}
        </button>
      }
    </div>
  `,
  styleUrl: './option-chips.component.scss',
})
export class OptionChipsComponent {
  protected readonly form = inject(CriteriaFormState);

  readonly name = input.required<string>();
  readonly criterion = input.required<ChipCriterion>();
  readonly options = input<readonly SelectOption[] | null>();
}
