import { Component, input } from '@angular/core';
import { TickComponent } from './tick.component';

/** A row that is ticked as a whole: `<button appTickRow [on]="isAgreed()">I agree</button>`. */
@Component({
  selector: 'button[appTickRow]',
  imports: [TickComponent],
  template: '<app-tick [on]="on()" [round]="round()" /><ng-content />',
  styles: `
    @use 'list';

    :host {
      @include list.row;

      &:disabled {
        opacity: 0.5;
        cursor: default;
      }
    }

    /* On a small sheet, too, it reaches from edge to edge: its box stands below the heading. */
    :host-context(.app-notice) {
      width: calc(100% + 2 * var(--app-space-4));
      margin-inline: calc(-1 * var(--app-space-4));
    }
  `,
  host: {
    type: 'button',
    '[attr.role]': "round() ? 'radio' : 'checkbox'",
    '[attr.aria-checked]': 'on()',
  },
})
export class TickRowComponent {
  readonly on = input.required<boolean>();
  /** One of several, in an element with the role "radiogroup". */
  readonly round = input(false);
}
