import { neededRecord, recordOf, rowsOf, rowsWith, withDays } from './rows-of';

interface Shift {
  readonly id: number;
  readonly startDate?: string | null;
}

it.each([[null], [undefined], [''], [{}], [[]], [[null, {}]]])('finds no rows in %j', (reply) => {
  expect(rowsOf(reply as never)).toEqual([]);
});

it('keeps the rows that can be shown', () => {
  const shifts: Shift[] = [
    { id: 1, startDate: '2026-12-01' },
    { id: 2, startDate: null },
    { id: 3 },
  ];
  expect(rowsOf([null, 0, 'Austin', ...shifts])).toEqual([0, 'Austin', ...shifts]);
  expect(rowsWith<Shift>('id', 'startDate')(shifts)).toEqual([shifts[0]]);
});

it('makes days comparable, and leaves the rest of a row', () => {
  const shifts: Shift[] = [
    { id: 1, startDate: '12/01/2026' },
    { id: 2, startDate: null },
    { id: 3 },
  ];
  const expected = [{ id: 1, startDate: '2026-12-01' }, ...shifts.slice(1)];
  expect(withDays<Shift>('startDate')(shifts)).toEqual(expected);
});

it('takes no foreign reply for an empty file', () => {
  for (const reply of ['<html>', 7, { message: 'Welcome to the Wi-Fi' }]) {
    expect(() => rowsOf(reply as never)).toThrow();
  }
  for (const reply of ['<html>', 7, [{ id: 1 }]]) expect(() => recordOf(reply as never)).toThrow();
  expect(() => neededRecord<Shift>(null)).toThrow();
  expect(recordOf<Shift>(null)).toEqual({});
  expect(recordOf<Shift>({ id: 1, startDate: null })).toEqual({ id: 1 });
});
