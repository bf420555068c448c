import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  viewChild,
} from '@angular/core';
import {
  ICON_LEFT_ARROW_DARK,
  ICON_PERDIEM_CALENDAR_LIST_WHITE,
  ICON_PERDIEM_CALENDAR_WHITE,
  ICON_RIGHT_ARROW_DARK,
} from '@app/core/app-icons';
import { getDate } from '@app/core/calculations';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { addDays, addMonths, endOfMonth, startOfMonth } from 'date-fns';
import { IconComponent } from '../icon/icon.component';
import { dateOf, type Day, dayOf, weeksOfMonth } from '../month-grid/month-days';
import {
  type DayLook,
  type DayMarks,
  MonthGridComponent,
} from '../month-grid/month-grid.component';
import { type CalendarEvent, drawEvents, type EventLook } from './calendar-events';
import { FullCalendarService } from './full-calendar.service';

export type CalendarView = 'calendar' | 'list';

interface CalendarOptions {
  /** Shows the days of the neighbouring months that fill the first and the last week. */
  readonly showNonCurrentDates?: boolean;
  /** Always six weeks. */
  readonly fixedWeekCount?: boolean;
}

export interface CalendarDateClick {
  readonly date: Date;
  /** Several days in the order tapped; with single choice the day, or null once it is chosen no more. */
  readonly selectedDates: readonly Day[] | Day | null;
}

interface CalendarMonthRange {
  readonly start: Date;
  readonly end: Date;
}

/** Leaving a per-diem calendar in its list stores "list" here: the next calendar opens as a list. */
const viewKey = 'availibilityActiveView';

/** A month that screens fill with events and marks, and in which days can be chosen. */
@Component({
  selector: 'app-full-calendar',
  imports: [IconComponent, MonthGridComponent],
  templateUrl: './full-calendar.component.html',
  styleUrl: './full-calendar.component.scss',
  host: { '[class.alert]': 'isFromMyAlert()' },
})
export class FullCalendarComponent<E extends CalendarEvent = CalendarEvent> {
  private readonly storage = inject(LocalStorageService);
  private readonly fullCalendarService = inject(FullCalendarService);
  private readonly destroyed = inject(DestroyRef);

  readonly events = input<readonly E[] | null>();
  /** How an event looks; asked again whenever a signal that it reads has changed. */
  readonly eventRender = input<(event: E) => EventLook | undefined>();
  /** How a day looks beside its events; asked for every day shown. */
  readonly dayRender = input<(date: Date) => DayLook | undefined>();
  readonly dateClick = input<(click: CalendarDateClick) => void>();
  readonly selectable = input(false);
  readonly singleDateSelect = input(false);
  readonly unselectableDates = input<readonly Day[]>([]);
  readonly activeView = input<CalendarView>('calendar');
  readonly showCalendarListToggle = input(true);
  readonly gotoDate = input<Date | string | null>();
  readonly customOption = input<CalendarOptions>();
  readonly options = input<CalendarOptions>();
  readonly isFromMyAlert = input(false);
  readonly module = input<'default' | 'availability'>('default');

  /* eslint-disable @angular-eslint/no-output-on-prefix -- the names that every calendar of the app has */
  readonly onCalendarInit = output();
  readonly onCalendarNavigation = output<'prev' | 'next'>();
  readonly onViewChange = output<CalendarView>();
  /* eslint-enable @angular-eslint/no-output-on-prefix */

  protected readonly icons = { previous: ICON_LEFT_ARROW_DARK, next: ICON_RIGHT_ARROW_DARK };
  protected readonly views = [
    { view: 'calendar', name: 'Calendar', icon: ICON_PERDIEM_CALENDAR_WHITE },
    { view: 'list', name: 'List', icon: ICON_PERDIEM_CALENDAR_LIST_WHITE },
  ] as const;
  private readonly frame = viewChild.required<ElementRef<HTMLElement>>('frame');
  protected readonly created = signal(false);
  protected readonly view = linkedSignal(() => this.activeView());
  protected readonly month = linkedSignal<Date | null, Day>({
    source: () => getDate(this.gotoDate()),
    computation: (date, before) => (date || !before ? dayOf(date ?? new Date()) : before.value),
  });
  /** While a screen loads other events, its last ones stay. */
  private readonly lastEvents = linkedSignal<readonly E[] | null | undefined, readonly E[]>({
    source: this.events,
    computation: (events, before) => events ?? before?.value ?? [],
  });
  readonly selectedDates = signal<readonly Day[] | Day | null>([]);
  private readonly drawings = signal(0);

  readonly calendarTitle = computed(() => this.fullCalendarService.getCalendarTitle(this));
  readonly previousMonth = computed(() => this.fullCalendarService.getStartOfMonthDate(this));
  readonly nextMonth = computed(() => this.fullCalendarService.getEndOfMonthDate(this));

  protected readonly shape = computed(() => ({
    showNonCurrentDates: true,
    fixedWeekCount: true,
    ...this.customOption(),
    ...this.options(),
  }));
  protected readonly highlighted = computed<readonly Day[]>(() => {
    const selected = this.selectedDates() ?? [];
    if (typeof selected === 'string') return [selected];
    // The alert calendar marks the day that it opens on until another one is tapped.
    const opensOn = this.isFromMyAlert() && selected.length === 0 && this.selectedDates() !== null;
    const start = opensOn ? getDate(this.gotoDate()) : null;
    return start ? [dayOf(start)] : selected;
  });
  protected readonly drawn = computed(() => {
    this.drawings();
    const { marks, bars } = drawEvents(this.lastEvents(), this.eventRender());
    return { bars, marks: this.withDayLooks(marks) };
  });

  constructor() {
    afterNextRender(() => this.createOnceDisplayed());
  }

  /** A date of the month shown. */
  getDate(): Date {
    return dateOf(this.month());
  }

  getMonthsStartAndEnd(padDays = 0): CalendarMonthRange {
    const date = this.getDate();
    return {
      start: addDays(startOfMonth(date), -padDays),
      end: addDays(endOfMonth(date), padDays),
    };
  }

  /** Asks the screen's drawing functions again. */
  reInitCalendar(): void {
    if (!this.created()) return;
    this.drawings.update((count) => count + 1);
    this.announce();
  }

  clearSelection(): void {
    this.selectedDates.set([]);
  }

  toggleView(view: CalendarView): void {
    if (view === this.view()) return;
    this.view.set(view);
    this.onViewChange.emit(view);
  }

  protected step(months: 1 | -1): void {
    this.showMonth(dayOf(addMonths(startOfMonth(this.getDate()), months)));
  }

  protected showMonth(day: Day): void {
    const direction = day < this.month() ? 'prev' : 'next';
    this.month.set(day);
    this.onCalendarNavigation.emit(direction);
  }

  protected tapDay(day: Day): void {
    if (!this.selectable()) return;
    this.selectedDates.update((selected) =>
      this.singleDateSelect() ? (selected === day ? null : day) : toggled(selected, day),
    );
    this.dateClick()?.({ date: dateOf(day), selectedDates: this.selectedDates() });
  }

  private withDayLooks(marks: ReadonlyMap<Day, DayMarks>): ReadonlyMap<Day, DayMarks> {
    const lookOf = this.dayRender();
    if (!lookOf) return marks;
    const days = weeksOfMonth(this.month(), { fixedWeeks: true }).flat();
    return new Map(days.map((day) => [day, { ...marks.get(day), ...lookOf(dateOf(day)) }]));
  }

  private createOnceDisplayed(): void {
    const frame = this.frame().nativeElement;
    const watch = new ResizeObserver(() => {
      if (frame.offsetWidth === 0) return;
      watch.disconnect();
      this.created.set(true);
      this.announce();
    });
    watch.observe(frame);
    this.destroyed.onDestroy(() => watch.disconnect());
  }

  /** One turn later, when the page can reach the days that were drawn. */
  private announce(): void {
    const timer = setTimeout(() => {
      this.onCalendarInit.emit();
      // A calendar without the switch couldn't be brought back from its list.
      const hasList = this.showCalendarListToggle() && !this.isFromMyAlert();
      if (!hasList || this.storage.getItem(viewKey) !== 'list') return;
      this.storage.removeItem(viewKey);
      this.view.set('list');
      this.onViewChange.emit('list');
    }, 1);
    this.destroyed.onDestroy(() => clearTimeout(timer));
  }
}

function toggled(selected: readonly Day[] | Day | null, day: Day): readonly Day[] {
  const days = Array.isArray(selected) ? (selected as readonly Day[]) : [];
  return days.includes(day) ? days.filter((each) => each !== day) : [...days, day];
}
