import { markMissing, missingTimes } from './missing-times';
import { toDays } from './timecard-days';
import type { TimeEntry } from '../timecard-records';

const day = (...entries: Partial<TimeEntry>[]) =>
  toDays(entries.map((entry) => ({ date: '2026-03-02', day: 'Monday', ...entry }) as TimeEntry));
const fieldsOf = (days: ReturnType<typeof day>) => missingTimes(days).map(({ field }) => field);

describe('a time is missing', () => {
  it.each([
    { entered: {}, missing: [] },
    { entered: { timeIn: '07:00' }, missing: ['timeOut', 'lunchOut'] },
    { entered: { timeIn: '07:00', noLunch: true }, missing: ['timeOut'] },
    { entered: { timeIn: '07:00', timeOut: '19:30', lunchOut: '12:00' }, missing: ['lunchIn'] },
    { entered: { lunchOut: '12:00', lunchIn: '12:30' }, missing: ['timeIn', 'timeOut'] },
    { entered: { onCallTimeOut: '06:00' }, missing: ['onCallTimeIn'] },
    { entered: { callBackTimeIn: '22:00' }, missing: ['callBackTimeOut'] },
  ])('beside $entered: $missing', ({ entered, missing }) => {
    expect(fieldsOf(markMissing(day(entered)))).toEqual(missing);
  });

  it('on its own row', () => {
    const days = markMissing(day({}, { callBackTimeOut: '23:00' }));
    expect(missingTimes(days)).toEqual([{ day: 0, row: 1, field: 'callBackTimeIn' }]);
  });

  it('until it is set; while times are being entered no other is asked for', () => {
    const asked = markMissing(day({ timeIn: '07:00' }));
    const [first] = asked;
    const onward = asked.map((each) => ({
      ...each,
      entries: first ? [{ ...first.entries[0], timeOut: '19:30', onCallTimeIn: '20:00' }] : [],
    })) as typeof asked;
    expect(fieldsOf(markMissing(onward, { onlyClear: true }))).toEqual(['lunchOut']);
    expect(fieldsOf(markMissing(onward))).toEqual(['lunchOut', 'onCallTimeOut']);
  });

  it.each([
    { entered: { lunchOut: '12:00', lunchIn: '12:30', noLunch: true } },
    { entered: { lunchOut: null, lunchIn: '12:30' } },
  ])('no more than lunch times that don’t count: $entered', ({ entered }) => {
    expect(markMissing(day(entered))[0]?.entries[0]).toMatchObject({
      lunchOut: null,
      lunchIn: null,
    });
  });
});
