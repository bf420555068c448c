import { Component, input } from '@angular/core';

interface KeyRow {
  readonly text: string;
  /** As it is drawn in a month; a week shows what stands before it, too. */
  readonly marks: readonly string[];
}

const available: KeyRow = { text: 'Available', marks: ['vx-triangle vx-available'] };
const unavailable: KeyRow = { text: 'Unavailable', marks: ['vx-triangle vx-unavailable'] };

/** What each colour and shape on the schedule's calendar stands for. */
export const scheduleKey = [
  {
    title: 'Availability',
    rows: [
      available,
      unavailable,
      { text: 'Confirmed Shift', marks: ['sch-confirmed', 'vx-triangle vx-confirmed'] },
    ],
  },
  {
    title: 'Shift Status',
    rows: [
      { text: 'Requested Shift', marks: ['sch-requested'] },
      { text: 'Offers to Sign', marks: ['sch-pending'] },
      { text: 'Cancelled Shift', marks: ['sch-cancelled'] },
      { text: 'Open Shifts', marks: ['open-order'] },
    ],
  },
] as const satisfies readonly { title: string; rows: readonly KeyRow[] }[];

/** While open shifts aren't drawn, their row would say that there are none. */
export const keyWithoutOpenShifts = scheduleKey.map(({ rows }) => ({
  rows: rows.filter(({ text }) => text !== 'Open Shifts'),
}));

/** Where only the days' own availability is drawn. */
export const availabilityKey = [{ rows: [available] }, { rows: [unavailable] }];

/** The key below the days of a month, so that nobody has to look for it. */
@Component({
  selector: 'app-schedule-key',
  template: `
    @for (column of columns(); track column) {
      <ul>
        @for (row of column.rows; track row.text) {
          <li><i [class]="row.marks.at(-1)"></i>{{ row.text }}</li>
        }
      </ul>
    }
  `,
  styles: `
    /* Side by side, however large the text is: the icon above the month opens it in large. */
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 0 var(--app-space-4);
      padding: var(--app-space-3) var(--app-space-2) 0;
      font-size: min(var(--app-text-small), 4.75vw);
    }

    ul {
      flex: 1 1 40%;
      min-width: max-content;
      margin: 0;
      padding: 0;
      list-style: none;
    }

    li {
      display: flex;
      gap: var(--app-space-2);
      align-items: center;
      min-height: 26px;
    }

    i {
      flex: none;
      width: 10px;
      aspect-ratio: 1;
      margin-inline: 4px;
      border-radius: 50%;
    }

    /* A day of the calendar, drawn small. */
    .vx-triangle {
      width: 18px;
      margin-inline: 0;
      border-radius: 0;
      box-shadow: 0 0 0 1px var(--app-line);
    }
  `,
})
export class ScheduleKeyComponent {
  readonly columns = input.required<readonly { readonly rows: readonly KeyRow[] }[]>();
}
