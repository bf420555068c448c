import { format, subDays } from 'date-fns';
import { getDate } from '../calculations';
import { isPastShift } from './notice';

it.each(['yyyy-MM-dd', "yyyy-MM-dd'T'23:00:00'Z'", 'MM/dd/yyyy'])(
  'knows whether a day written %s has passed',
  (form) => {
    const isPast = (date: Date) => isPastShift(getDate(format(date, form)));
    expect([isPast(new Date()), isPast(subDays(new Date(), 1))]).toEqual([false, true]);
  },
);
