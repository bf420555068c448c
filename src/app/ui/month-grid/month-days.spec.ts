import { barsOfWeek } from './day-bars';
import { dayAfterKey, weeksOfMonth } from './month-days';

describe('the weeks of a month', () => {
  it.each([
    { month: '2026-02-14', weeks: 4, first: '2026-02-01', last: '2026-02-28' },
    { month: '2024-03-31', weeks: 6, first: '2024-02-25', last: '2024-04-06' },
    { month: '2026-12-01', weeks: 5, first: '2026-11-29', last: '2027-01-02' },
  ])('$month needs $weeks', ({ month, weeks, first, last }) => {
    const needed = weeksOfMonth(month, { fixedWeeks: false });
    expect([needed.length, needed[0]?.[0], needed.at(-1)?.[6]]).toEqual([weeks, first, last]);
    expect(weeksOfMonth(month, { fixedWeeks: true })).toHaveLength(6);
  });
});

it.each([
  ['ArrowRight', '2026-03-01'],
  ['ArrowUp', '2026-02-21'],
  ['Home', '2026-02-22'],
  ['End', '2026-02-28'],
  ['PageDown', '2026-03-28'],
  ['Shift+PageUp', '2025-02-28'],
  ['Enter', undefined],
])('%s leads from February 28 to %s', (keys, day) => {
  const key = keys.replace('Shift+', '');
  expect(dayAfterKey('2026-02-28', key, key !== keys)).toBe(day);
});

it('breaks what lasts over a weekend at the week and puts what overlaps below it', () => {
  const [, second = [], third = []] = weeksOfMonth('2026-12-01', { fixedWeeks: true });
  const bars = [
    { text: 'Local', start: '2026-12-11', end: '2026-12-11' },
    { text: 'Travel', start: '2026-12-09', end: '2026-12-14' },
    { text: 'Staff', start: '2026-12-15', end: '2026-12-15' },
  ];
  const shown = (week: string[]) =>
    [...barsOfWeek(week, bars)].flatMap(([day, pieces]) =>
      pieces.map(({ bar, days, lane }) => `${bar.text} ${day} ${days} days, line ${lane}`),
    );
  expect(shown(second)).toEqual([
    'Travel 2026-12-09 4 days, line 0',
    'Local 2026-12-11 1 days, line 1',
  ]);
  expect(shown(third)).toEqual([
    'Travel 2026-12-13 2 days, line 0',
    'Staff 2026-12-15 1 days, line 0',
  ]);
});
