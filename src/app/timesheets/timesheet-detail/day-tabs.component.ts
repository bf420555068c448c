import { Component, computed, inject } from '@angular/core';
import { formatDate, getDate } from '@app/core/calculations';
import { isFilled } from './timecard-days';
import { dayName } from '../timecard-texts';
import { TimecardState } from './timecard.state';

/** The days of a timecard; a dot marks those that hold something, red where a time is missing. */
@Component({
  selector: 'app-day-tabs',
  template: `
    @for (tab of tabs(); track tab.date) {
      <button
        type="button"
        [class.missing]="tab.isIncomplete"
        [class.filled]="tab.isFilled"
        [attr.aria-pressed]="$index === state.selectedIndex()"
        [attr.aria-label]="tab.label"
        (click)="state.selectedIndex.set($index)"
      >
        <span class="weekday">{{ tab.weekday }}</span>
        <span class="date">{{ tab.dayOfMonth }}</span>
      </button>
    }
  `,
  styleUrl: './day-tabs.component.scss',
  host: { role: 'group', 'aria-label': 'Days', '[class.few]': 'tabs().length < 4' },
})
export class DayTabsComponent {
  protected readonly state = inject(TimecardState);

  protected readonly tabs = computed(() => {
    // The one day of a shift needs no telling apart.
    const missing = this.state.isPerDiem() ? [] : this.state.missing();
    const incomplete = new Set(missing.map(({ day }) => day));
    return this.state.days().map((day, index) => {
      const isIncomplete = incomplete.has(index);
      const status = isIncomplete ? ', times are missing' : isFilled(day) ? ', entered' : '';
      return {
        date: day.date,
        label: `${dayName(day.date)}${status}`,
        weekday: day.day.slice(0, 3),
        dayOfMonth: formatDate(getDate(day.date), 'dd'),
        isFilled: isFilled(day),
        isIncomplete,
      };
    });
  });
}
