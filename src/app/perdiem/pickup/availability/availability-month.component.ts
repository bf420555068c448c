import { Component, computed, inject, signal } from '@angular/core';
import { rxResource, takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  ICON_DAY_SHIFT_PINK,
  ICON_MID_SHIFT_GREEN,
  ICON_NIGHT_SHIFT_PURPLE,
} from '@app/core/app-icons';
import { formatDate } from '@app/core/calculations';
import { renew } from '@app/core/requests/renew';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import type { CalendarEvent, EventLook } from '@app/ui/full-calendar/calendar-events';
import {
  type CalendarView,
  FullCalendarComponent,
} from '@app/ui/full-calendar/full-calendar.component';
import { LoadFailedComponent } from '@app/ui/load-failed/load-failed.component';
import { type Day, dayOf } from '@app/ui/month-grid/month-days';
import { shiftTypeNames, statedAvailability } from '../../availability-rules';
import { ScheduleService } from '../../schedule.service';
import { ScheduleAvailability } from '../../schedule/my-schedule/schedule-availability';
import { monthRange } from '../../schedule/schedule-view';
import type { AvailabilitySummaryDay } from '../../schedule-records';
import { ShiftService } from '../../shift.service';

interface AvailabilityEvent extends CalendarEvent {
  readonly data: AvailabilitySummaryDay;
}

const UNAVAILABLE = { name: 'Unavailable', classes: 'avl-unavailable' };
/** By shift type; the colours stand for the lengths that such shifts had once. */
const shiftTypes = [
  { id: '1', classes: 'avl-twelveHourShifts', icon: ICON_DAY_SHIFT_PINK },
  { id: '2', classes: 'avl-tenHourShifts', icon: ICON_MID_SHIFT_GREEN },
  { id: '3', classes: 'avl-eightHourShifts', icon: ICON_NIGHT_SHIFT_PURPLE },
].map((type) => ({ ...type, name: shiftTypeNames[type.id] ?? '' }));

/** For which shifts the candidate is free, day by day. */
@Component({
  selector: 'app-availability-month',
  imports: [FullCalendarComponent, LoadFailedComponent],
  providers: [ScheduleAvailability],
  templateUrl: './availability-month.component.html',
  styleUrl: '../pickup.scss',
})
export class AvailabilityMonthComponent {
  private readonly availability = inject(ScheduleAvailability);
  private readonly schedule = inject(ScheduleService);
  private readonly storage = inject(LocalStorageService);

  private readonly month = signal<Day>(dayOf(new Date()));
  protected readonly days = rxResource({
    params: () => monthRange(this.month()),
    stream: ({ params: [startFrom, endTo] }) =>
      this.schedule.getAvailabilityEvents({ startFrom, endTo }),
  });
  readonly isLoading = this.days.isLoading;
  protected readonly legends = [...shiftTypes, UNAVAILABLE];
  protected readonly activeView = signal<CalendarView>('calendar');
  protected readonly events = computed((): readonly AvailabilityEvent[] =>
    (this.days.hasValue() ? this.days.value() : []).map((data) => ({
      start: data.date,
      data,
    })),
  );
  protected readonly rows = computed(() =>
    this.events()
      .filter(({ data }) => data.date.startsWith(this.month().slice(0, 7)))
      .map(({ data }) => ({
        data,
        date: formatDate(data.date, 'EEEE, MMMM d'),
        isUnavailable: !!data.unavailability?.length,
        // An empty place keeps its width: suns stand below suns.
        icons: shiftTypes.map((type) => ({ ...type, isFree: data.shiftTypes.includes(type.id) })),
      }))
      .sort((a, b) => a.data.date.localeCompare(b.data.date)),
  );

  protected readonly eventRender = ({ data }: AvailabilityEvent): EventLook => {
    const free = data.allDay ? [] : shiftTypes.filter(({ id }) => data.shiftTypes.includes(id));
    const isUnavailable = data.allDay || !!data.unavailability?.length;
    return {
      dots: [...free, ...(isUnavailable ? [UNAVAILABLE] : [])],
      open: () => this.openDay(data),
    };
  };

  constructor() {
    inject(ShiftService)
      .onConfimShiftModalClose.pipe(takeUntilDestroyed())
      .subscribe(() => this.reload());
  }

  reload(): void {
    renew(this.days);
  }

  /** Names free days; the next visit shows them in the calendar. */
  async addAvailability(): Promise<void> {
    this.storage.setItem('availibilityActiveView', 'calendar');
    await this.availability.addAvailable(this.month());
  }

  /** The next visit by a link opens in the same view. */
  protected showView(view: CalendarView): void {
    this.activeView.set(view);
    this.storage.setItem('availibilityActiveView', view);
  }

  protected showMonthOf(date: Date): void {
    this.month.set(dayOf(date));
  }

  protected openDay(day: AvailabilitySummaryDay): void {
    const stated = statedAvailability({ ...day, code: null });
    if (stated) void this.availability.openAvailabilityPopUP(stated);
  }
}
