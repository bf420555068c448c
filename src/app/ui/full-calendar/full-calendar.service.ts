import { Service } from '@angular/core';
import { addMonths, format } from 'date-fns';

/** Anything that stands at a date. */
interface DatedCalendar {
  getDate(): Date;
}

/** Month titles of a calendar, such as "March 2024". */
@Service()
export class FullCalendarService {
  getCalendarTitle(calendar: DatedCalendar): string {
    return titleOf(calendar.getDate());
  }

  /** The month before. */
  getStartOfMonthDate(calendar: DatedCalendar): string {
    return titleOf(addMonths(calendar.getDate(), -1));
  }

  /** The month after. */
  getEndOfMonthDate(calendar: DatedCalendar): string {
    return titleOf(addMonths(calendar.getDate(), 1));
  }
}

function titleOf(date: Date): string {
  return format(date, 'MMMM yyyy');
}
