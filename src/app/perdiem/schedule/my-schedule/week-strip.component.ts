import { Component, computed, inject, input, model, signal } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import { Today } from '@app/core/today';
import { dateOf, type Day, dayOf } from '@app/ui/month-grid/month-days';
import type { DayMarks } from '@app/ui/month-grid/month-grid.component';
import { addDays } from 'date-fns';
import { weekOf } from '../schedule-view';

/** Pixels: less is a tap that slipped. */
const SWIPE = 50;

/** One week of days; a swipe or the arrows lead to the next one. */
@Component({
  selector: 'app-week-strip',
  template: `
    <button type="button" class="turn" data-in-a-row aria-label="Previous week" (click)="turn(-1)">
      <img src="/assets/icon/left-arrow-dark.svg" alt="" width="20" height="20" />
    </button>
    @for (each of days(); track each.day) {
      <button
        type="button"
        class="day"
        [attr.aria-pressed]="each.day === day()"
        [attr.aria-current]="each.isToday ? 'date' : null"
        [attr.aria-label]="each.label"
        (click)="day.set(each.day)"
      >
        <span class="weekday">{{ each.weekday }}</span>
        <span class="box" [class]="each.marks?.classes">
          <span class="number">{{ each.number }}</span>
          <span class="dots">
            @for (dot of each.marks?.dots; track $index) {
              <i [class]="dot.classes"></i>
            }
          </span>
        </span>
      </button>
    }
    <button type="button" class="turn" data-in-a-row aria-label="Next week" (click)="turn(1)">
      <img src="/assets/icon/right-arrow-dark.svg" alt="" width="20" height="20" />
    </button>
  `,
  styleUrl: './week-strip.component.scss',
  host: {
    role: 'group',
    'aria-label': 'Days of the week',
    '(touchstart)': 'begin($event)',
    '(touchend)': 'end($event)',
  },
})
export class WeekStripComponent {
  readonly day = model.required<Day>();
  /** The same as in the month. */
  readonly marks = input<ReadonlyMap<Day, DayMarks>>(new Map());

  private readonly today = inject(Today).day;
  private readonly start = signal<Touch | undefined>(undefined);
  protected readonly days = computed(() =>
    weekOf(this.day()).map((day) => {
      const marks = this.marks().get(day);
      const names = [marks?.name, ...(marks?.dots ?? []).map(({ name }) => name)];
      return {
        day,
        marks,
        isToday: day === this.today(),
        weekday: formatDate(day, 'EEE'),
        number: dateOf(day).getDate(),
        label: [formatDate(day, 'EEE d MMMM'), ...names].filter(Boolean).join(', '),
      };
    }),
  );

  /** The same weekday of the next or last week. */
  protected turn(weeks: 1 | -1): void {
    this.day.update((day) => dayOf(addDays(dateOf(day), weeks * 7)));
  }

  protected begin(event: TouchEvent): void {
    this.start.set(event.changedTouches[0]);
  }

  protected end(event: TouchEvent): void {
    const [end] = event.changedTouches;
    const start = this.start();
    if (!start || !end) return;
    const [across, down] = [end.clientX - start.clientX, end.clientY - start.clientY];
    if (Math.abs(across) > Math.max(SWIPE, Math.abs(down))) this.turn(across > 0 ? -1 : 1);
  }
}
