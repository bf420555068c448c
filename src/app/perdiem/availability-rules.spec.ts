import { statedAvailability } from './availability-rules';
import type { DayAvailability } from './schedule-records';

const day = { date: '2026-03-08', allDay: false, code: null };
const entry = { unavailabilityId: 5, startTime: null, endTime: null };
const morning = { unavailabilityId: 6, startTime: '07:00', endTime: '12:00' };

it.each<[string, Partial<DayAvailability>, object | undefined]>([
  ['nothing', { shiftTypes: [], unavailability: null }, undefined],
  ['an unknown shift type', { shiftTypes: ['4'] }, undefined],
  ['two shift types', { shiftTypes: ['1', '3'] }, { shiftTypes: ['1', '3'] }],
  ['an unavailable day', { unavailability: [entry] }, { wholeDay: [5] }],
  ['a flag', { unavailability: true, unavailabilityId: 7 }, { wholeDay: [7] }],
  ['some hours', { unavailability: [morning] }, { hours: [morning] }],
  ['the whole day, hour by hour', { unavailability: [morning], allDay: true }, { wholeDay: [6] }],
  ['the whole day without an entry', { allDay: true, unavailabilityId: 7 }, { wholeDay: [7] }],
  [
    'both at once',
    { shiftTypes: ['2'], unavailability: [morning] },
    { shiftTypes: ['2'], hours: [morning] },
  ],
])('reads %s of a day', (_, told, expected) => {
  const silent = { day: day.date, shiftTypes: [], wholeDay: [], hours: [] };
  expect(statedAvailability({ ...day, ...told })).toEqual(expected && { ...silent, ...expected });
});
