import {
  type TimecardDays,
  addRow,
  checkRestBreakCount,
  isFilled,
  isRequiredFields,
  timeEntriesPayload,
  toDays,
} from './timecard-days';
import type { TimeEntry } from '../timecard-records';

const entry = (of: Partial<TimeEntry>) =>
  ({ date: '2026-03-02', day: 'Monday', ...of }) as TimeEntry;

describe('the days of a timecard', () => {
  it('hold the entries of one date, also of those that lie apart', () => {
    const days = toDays([
      entry({ id: 1, candidateComment: 'Late start' }),
      entry({ id: 2, date: '2026-03-03', day: null }),
      entry({ id: 3 }),
    ]);
    expect(
      days.map(({ day, candidateComment, entries }) => [
        day,
        candidateComment,
        entries.map(({ id }) => id),
      ]),
    ).toEqual([
      ['Monday', 'Late start', [1, 3]],
      ['Tuesday', null, [2]],
    ]);
  });

  it.each([
    [{}, false, false],
    [{ totalHours: 8 }, false, false],
    [{ candidateComment: 'Sick' }, true, false],
    [{ timeIn: '07:00' }, true, false],
    [{ timeIn: '07:00', timeOut: '15:30' }, true, true],
    [{ onCallTimeIn: '22:00', onCallTimeOut: '06:00' }, true, true],
    [{ callBackTimeIn: '22:00', callBackTimeOut: '23:00' }, true, false],
  ])('with %o are filled: %s, and hold a whole shift: %s', (of, filled, whole) => {
    const days = toDays([entry(of)]);
    expect(days.some(isFilled)).toBe(filled);
    expect(isRequiredFields(days)).toBe(whole);
  });

  it.each([
    [null, null, 2],
    ['LATE', null, 2],
    ['MISS', 'LATE', 1],
    ['MISS', 'MISS', 0],
  ] as const)('with the rest breaks %s and %s count %i', (firstBreak, secondBreak, count) => {
    expect(checkRestBreakCount({ firstBreak, secondBreak })).toBe(count);
  });

  it('are sent whole: each entry with its day’s comment, its own policy and the time of the device', () => {
    const shift = entry({
      id: 7,
      timeIn: '19:00',
      timeOut: '07:30',
      callBackTimeIn: '10:00',
      callBackTimeOut: '11:00',
      firstBreak: 'MISS',
      clientId: 501,
      mobileTimesheetPolicyCode: 'AGENCY_TS_MANUAL_SIGN',
    });
    const days: TimecardDays = addRow(toDays([shift]), 0, 'UNSIGNED_AGENCY_TS').map((day) => ({
      ...day,
      candidateComment: 'Stayed longer',
    }));
    const options = { policy: 'UNSIGNED_AGENCY_TS', now: new Date(2026, 2, 9, 2, 5, 9) };
    const payload = timeEntriesPayload(days, [shift], options);
    const common = {
      date: '2026-03-02',
      clientId: 501,
      candidateComment: 'Stayed longer',
      submittedDateTime: '03/09/2026 02:05:09',
      activeRestBreak: 1,
    };
    expect(payload).toEqual([
      expect.objectContaining({
        ...common,
        id: 7,
        timeIn: '19:00',
        timeOut: '07:30',
        mobileTimesheetPolicyCode: 'AGENCY_TS_MANUAL_SIGN',
      }),
      expect.objectContaining({
        ...common,
        id: null,
        timeIn: null,
        callBackTimeIn: null,
        isAdded: true,
        mobileTimesheetPolicyCode: 'UNSIGNED_AGENCY_TS',
      }),
    ]);
  });

  it('go by the ids that the platform has given them since', () => {
    const other = entry({ date: '2026-03-03', id: null });
    const days = addRow(toDays([entry({ id: null }), other]), 0, null);
    const stored = [entry({ id: 8 }), entry({ id: 9 })];
    const payload = timeEntriesPayload(days, stored, { policy: null, now: new Date() });
    expect(payload.map(({ id }) => id)).toEqual([8, 9, null]);
  });
});
