import { Component, input } from '@angular/core';
import { dollars } from '@app/core/money';
import type { PayLine } from './weekly-pay';

/** The rows of a pay breakdown; what they make together is set off. */
@Component({
  selector: 'app-pay-lines',
  template: `
    <dl [attr.aria-busy]="isPending()">
      @for (line of lines(); track line.label) {
        <div [class.total]="line.isTotal">
          <dt>
            {{ line.label }}
            @if (isPending()) {
              <small class="app-skeleton"></small>
            } @else if (line.rate !== undefined) {
              <small>
                {{ format(line.rate) }}/hr x <b>{{ line.hours }}hr</b>
              </small>
            }
          </dt>
          <dd>
            @if (isPending()) {
              <span class="app-skeleton"></span>
            } @else {
              {{ format(line.amount) }}
            }
          </dd>
        </div>
      }
    </dl>
  `,
  styleUrl: './pay-lines.component.scss',
})
export class PayLinesComponent {
  readonly lines = input.required<readonly PayLine[]>();
  /** Figures are on their way: those in hand belong to another choice, and are not shown. */
  readonly isPending = input(false);

  protected format(amount: number): string {
    return dollars.format(amount);
  }
}
