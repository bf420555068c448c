import { Component, computed, input, model, output } from '@angular/core';
import { ICON_LEFT_ARROW_DARK, ICON_RIGHT_ARROW_DARK } from '@app/core/app-icons';
import { formatDate } from '@app/core/calculations';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { DayBar } from '@app/ui/month-grid/day-bars';
import { dateOf, type Day, dayOf } from '@app/ui/month-grid/month-days';
import { type DayMarks, MonthGridComponent } from '@app/ui/month-grid/month-grid.component';
import { addMonths } from 'date-fns';

/**
 * A month of per-diem work, to be turned and tapped. What it holds, such as a failure, stands above the days, and its
 * key below.
 */
@Component({
  selector: 'app-custom-calender',
  imports: [IconComponent, MonthGridComponent],
  template: `
    <div class="bar">
      <button
        type="button"
        class="app-icon-button"
        data-in-a-row
        aria-label="Previous month"
        (click)="turn(-1)"
      >
        <app-icon [src]="icons.previous" />
      </button>
      <h2 aria-live="polite">{{ title() }}</h2>
      <button
        type="button"
        class="app-icon-button"
        data-in-a-row
        aria-label="Next month"
        (click)="turn(1)"
      >
        <app-icon [src]="icons.next" />
      </button>
    </div>
    <ng-content />
    <app-month-grid
      [(month)]="month"
      [marks]="marks()"
      [bars]="bars()"
      [selected]="selected()"
      [unselectable]="unselectable()"
      [fixedWeeks]="false"
      (choose)="dateClick.emit($event)"
    />
    <ng-content select="app-schedule-key" />
  `,
  styles: `
    :host {
      --empty-padding: var(--app-space-2) 0 var(--app-space-5);

      display: block;
    }

    .bar {
      display: flex;
      align-items: center;
      justify-content: space-between;
      margin-bottom: var(--app-space-2);
      color: var(--app-primary);
    }

    h2 {
      color: var(--app-ink);
      /* However large the text is, "December 2026" takes one line. */
      font-size: min(var(--app-text-large), 6.25vw);
      text-align: center;
    }
  `,
})
export class CustomCalenderComponent {
  /** Any day of the month shown. */
  readonly month = model.required<Day>();
  readonly marks = input<ReadonlyMap<Day, DayMarks>>(new Map());
  readonly bars = input<readonly DayBar[]>([]);
  readonly selected = input<readonly Day[]>([]);
  readonly unselectable = input<readonly Day[]>([]);
  readonly dateClick = output<Day>();

  protected readonly icons = { previous: ICON_LEFT_ARROW_DARK, next: ICON_RIGHT_ARROW_DARK };
  protected readonly title = computed(() => formatDate(dateOf(this.month()), 'MMMM YYYY'));

  protected turn(months: 1 | -1): void {
    this.month.update((day) => dayOf(addMonths(dateOf(day), months)));
  }
}
