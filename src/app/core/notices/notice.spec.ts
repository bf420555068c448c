import { format, subDays } from 'date-fns';
import { isPastShift, shiftDay } from './notice';

it.each(['yyyy-MM-dd', "yyyy-MM-dd'T'23:00:00'Z'", 'MM/dd/yyyy'])(
  'knows whether a day written %s has passed',
  (form) => {
    const isPast = (date: Date) => isPastShift(shiftDay(format(date, form)));
    expect([isPast(new Date()), isPast(subDays(new Date(), 1))]).toEqual([false, true]);
  },
);
