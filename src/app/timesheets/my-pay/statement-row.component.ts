import { DecimalPipe } from '@angular/common';
import { Component, input, output } from '@angular/core';
import { TIMECARDS_GREY_RIGHT_ARROW } from '@app/core/app-icons';
import { dollars } from '@app/core/money';
import { shortDate } from '../timecard-texts';
import type { PayStatement } from './pay-statements';

/** One pay statement of a list; a tap opens its details. */
@Component({
  selector: 'app-statement-row',
  imports: [DecimalPipe],
  template: `
    <button type="button" class="app-card" (click)="opened.emit()">
      <span>
        Pay Date
        <strong>{{ date(statement().payDate) }}</strong>
      </span>
      <span>
        Hours
        <strong>{{ statement().hours ?? 0 | number: '1.2-2' }}</strong>
      </span>
      <span>
        Take Home
        <strong>{{ money(statement().takeHome ?? 0) }}</strong>
      </span>
      <img [src]="arrow" alt="" width="24" height="24" />
    </button>
  `,
  styles: `
    button {
      position: relative;
      display: flex;
      flex-wrap: wrap;
      gap: var(--app-space-2);
      width: 100%;
      padding: var(--app-space-3) 40px var(--app-space-3) var(--app-space-4);
      font: inherit;
      font-variant-numeric: tabular-nums;
      text-align: start;
    }

    span {
      display: grid;
      flex: 5 0 5.5rem;
      color: var(--app-muted);
      font-size: var(--app-text-small);
    }

    span:nth-child(2) {
      flex: 3 0 3rem;
    }

    img {
      position: absolute;
      inset-inline-end: 10px;
      top: calc(50% - 12px);
    }

    strong {
      color: var(--app-ink);
      font-size: var(--app-text-medium);
    }
  `,
})
export class StatementRowComponent {
  readonly statement = input.required<PayStatement>();
  readonly opened = output();

  protected readonly arrow = TIMECARDS_GREY_RIGHT_ARROW;
  protected readonly date = shortDate;
  protected readonly money = (amount: number) => dollars.format(amount);
}
