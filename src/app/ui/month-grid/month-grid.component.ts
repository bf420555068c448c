import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
  linkedSignal,
  model,
  output,
  untracked,
} from '@angular/core';
import { Today } from '@app/core/today';
import { addDays, format } from 'date-fns';
import { type BarPiece, barsOfWeek, type DayBar } from './day-bars';
import {
  clampDay,
  dateOf,
  type Day,
  dayAfterKey,
  dayOf,
  monthOf,
  weeksOfMonth,
} from './month-days';

/** A coloured point under a day's number. */
export interface DayDot {
  /** What it stands for, read out with the day. */
  readonly name: string;
  /** Style classes that give its colour. */
  readonly classes: string;
}

/** The look of a whole day. */
export interface DayLook {
  /** Style classes of the day's cell, such as a coloured corner. */
  readonly classes?: string;
  /** What the classes tell the eye, read out with the day. */
  readonly name?: string;
}

/** What a screen shows on one day beside its number. */
export interface DayMarks extends DayLook {
  readonly dots?: readonly DayDot[];
  /** A tap on the dots does this in place of choosing the day. */
  readonly open?: () => void;
}

interface DayCell {
  readonly day: Day;
  readonly number: number;
  readonly label: string;
  readonly marks: DayMarks;
  readonly bars: readonly BarPiece[];
  readonly outside: boolean;
  readonly today: boolean;
  readonly selected: boolean;
  /** Where a band of selected days begins and ends. */
  readonly first: boolean;
  readonly last: boolean;
  readonly disabled: boolean;
}

const weekdays = [
  'Sunday',
  'Monday',
  'Tuesday',
  'Wednesday',
  'Thursday',
  'Friday',
  'Saturday',
] as const;

/** One month of days: what every calendar of the app stands on. */
@Component({
  selector: 'app-month-grid',
  templateUrl: './month-grid.component.html',
  styleUrl: './month-grid.component.scss',
})
export class MonthGridComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly injector = inject(Injector);
  private readonly today = inject(Today).day;

  /** A day of the month shown, from which keys lead on; those that leave the month change it. */
  readonly month = model.required<Day>();
  readonly selected = input<readonly Day[]>([]);
  /** Draws selected days that follow each other as one band. */
  readonly joined = input(false);
  readonly marks = input<ReadonlyMap<Day, DayMarks>>(new Map());
  readonly bars = input<readonly DayBar[]>([]);
  readonly min = input<Day>();
  readonly max = input<Day>();
  readonly unselectable = input<readonly Day[]>([]);
  /** Shows the days of the neighbouring months that fill the first and the last week. */
  readonly neighbours = input(true);
  readonly fixedWeeks = input(true);
  readonly choose = output<Day>();

  /** The one day that the Tab key reaches; arrows lead on from it. */
  protected readonly current = linkedSignal(() => {
    const month = this.month();
    return untracked(() => this.entryDay(month));
  });
  protected readonly weekdays = weekdays;
  protected readonly title = computed(() => format(dateOf(this.month()), 'MMMM yyyy'));
  protected readonly weeks = computed(() => {
    const shape = { fixedWeeks: this.fixedWeeks() };
    return weeksOfMonth(this.month(), shape).map((week) => {
      const bars = barsOfWeek(week, this.bars());
      const lanes = [...bars.values()].flat().map((piece) => piece.lane + 1);
      const cells = week.map((day) => this.cell(day, bars.get(day) ?? []));
      const hasDots = cells.some((cell) => cell.marks.dots);
      return { cells, hasDots, lanes: Math.max(0, ...lanes) };
    });
  });

  /** The cell of a day, when the grid shows it. */
  cellOf(day: Day): HTMLElement | undefined {
    return this.host.nativeElement.querySelector<HTMLElement>(`[data-date="${day}"]`) ?? undefined;
  }

  protected chooseDay(cell: DayCell): void {
    this.current.set(cell.day);
    if (!cell.disabled) this.choose.emit(cell.day);
  }

  protected moveByKey(event: KeyboardEvent): void {
    const target = dayAfterKey(this.current(), event.key, event.shiftKey);
    if (!target) return;
    event.preventDefault();
    const day = clampDay(target, this.min(), this.max());
    if (monthOf(day) !== monthOf(this.month())) this.month.set(day);
    this.current.set(day);
    afterNextRender(() => this.cellOf(day)?.querySelector('button')?.focus(), {
      injector: this.injector,
    });
  }

  private entryDay(month: Day): Day {
    const shown = (day: Day) => monthOf(day) === monthOf(month);
    const day = this.selected().find(shown) ?? month;
    const allowed = clampDay(day, this.min(), this.max());
    return shown(allowed) ? allowed : day;
  }

  private cell(day: Day, bars: readonly BarPiece[]): DayCell {
    const marks = this.marks().get(day) ?? {};
    const selected = this.selected().includes(day);
    const date = dateOf(day);
    return {
      day,
      marks,
      bars,
      selected,
      first: !this.selected().includes(dayOf(addDays(date, -1))),
      last: !this.selected().includes(dayOf(addDays(date, 1))),
      number: date.getDate(),
      label: this.spoken(day, marks, selected),
      outside: monthOf(day) !== monthOf(this.month()),
      today: day === this.today(),
      disabled: clampDay(day, this.min(), this.max()) !== day || this.unselectable().includes(day),
    };
  }

  private spoken(day: Day, marks: DayMarks, selected: boolean): string {
    const bars = this.bars().filter((bar) => bar.start <= day && day <= bar.end);
    return [
      format(dateOf(day), 'd MMMM yyyy, EEEE'),
      selected && 'selected',
      marks.name,
      ...(marks.dots ?? []).map((dot) => dot.name),
      ...bars.map((bar) => bar.text),
    ]
      .filter(Boolean)
      .join(', ');
  }
}
