import { Component, input } from '@angular/core';
import { TickComponent } from './tick.component';

/** A row that is ticked as a whole: `<button appTickRow [on]="isAgreed()">I agree</button>`. */
@Component({
  selector: 'button[appTickRow]',
  imports: [TickComponent],
  template: '<app-tick [on]="on()" /><ng-content />',
  styles: `
    @use 'list';

    :host {
      @include list.row;

      &:disabled {
        opacity: 0.5;
        cursor: default;
      }
    }
  `,
  host: { type: 'button', role: 'checkbox', '[attr.aria-checked]': 'on()' },
})
export class TickRowComponent {
  readonly on = input.required<boolean>();
}
