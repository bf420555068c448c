import { getSubTimeOff, groupTimeOff, isLongTimeOff } from './time-off';

it.each([
  ['01/05/2027,01/01/2027, 01/03/2027,01/02/2027', '01/01/2027 - 01/03/2027, 01/05/2027'],
  ['01/01/2027,12/31/2026', '12/31/2026 - 01/01/2027'],
  // The clocks change in between.
  [
    '03/14/2027,03/15/2027,11/07/2027,11/08/2027',
    '03/14/2027 - 03/15/2027, 11/07/2027 - 11/08/2027',
  ],
  ['01/05/2027,01/05/2027', '01/05/2027, 01/05/2027'],
  ['None', 'None'],
  ['01/05/2027 - 01/09/2027', '01/05/2027 - 01/09/2027'],
  [null, ''],
])('days off %s read %s', (text, shown) => {
  expect(groupTimeOff(text)).toBe(shown);
});

it.each([
  ['1, 2, 3', '1, 2, 3', false],
  ['1, 2, 3, 4', '1, 2, 3', true],
  ['1 - 2, 4, 6', '1 - 2, 4', true],
  ['1 - 2, 4', '1 - 2, 4', false],
  ['1, 2, 4 - 5', '1, 2, 4 - 5', false],
])('of the days off %s first %s are shown', (text, short, isLong) => {
  expect(getSubTimeOff(text)).toBe(short);
  expect(isLongTimeOff(text)).toBe(isLong);
});
