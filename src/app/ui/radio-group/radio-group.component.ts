import { Component, input, model } from '@angular/core';
import type { SelectOption } from '@app/core/select-option';

let groups = 0;

/** A few options of which one can be chosen, and given up again by a second tap. */
@Component({
  selector: 'app-radio-group',
  templateUrl: './radio-group.component.html',
  styleUrl: './radio-group.component.scss',
})
export class RadioGroupComponent {
  readonly label = input.required<string>();
  readonly required = input(false);
  readonly options = input.required<readonly SelectOption[]>();
  readonly chosen = model<SelectOption['value']>();

  protected readonly name = `radio-group-${groups++}`;

  protected tap(value: SelectOption['value']): void {
    this.chosen.update((chosen) => (chosen === value ? undefined : value));
  }
}
