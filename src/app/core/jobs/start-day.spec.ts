/*
 * Checks that a start day holds through its own evening, and that past, unreadable or missing days
 * give null.
 */
import { startDayToCome } from './start-day';

it.each([
  ['2027-03-02', '2027-03-02'],
  ['2027-03-01', '2027-03-01'],
  ['2027-02-28', null],
  ['soon', null],
  [undefined, null],
])('on the evening of March 1 a start on %s is still: %s', (startDate, still) => {
  expect(startDayToCome(startDate, new Date(2027, 2, 1, 20))).toBe(still);
});
