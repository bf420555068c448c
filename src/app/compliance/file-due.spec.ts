import { getFileDueDays } from './file-due';

const today = new Date(2026, 2, 7, 23, 30);

it.each([
  ['2026-03-07', 'File due today!', 'File Due Today', 'red'],
  ['2026-03-06', 'File past due!', 'File Past Due', 'red'],
  // The clocks change on the eighth.
  ['2026-03-10', 'File due in 3 day(s)', 'File Due In 3 Day(s)', ''],
  ['2026-03-10T00:00:00.000Z', 'File due in 3 day(s)', 'File Due In 3 Day(s)', ''],
])('a file due on %s reads “%s”', (fileDueDate, msg, title, color) => {
  const file = { jobStatus: 'BOOKED', fileDueDate, fileComplete: false } as const;
  expect(getFileDueDays(file, { today })).toEqual({ msg, color });
  expect(getFileDueDays(file, { today, inTitleCase: true })).toEqual({ msg: title, color });
  for (const other of [{ jobStatus: 'ACTIVE' }, { fileComplete: true }, { fileDueDate: null }]) {
    expect(getFileDueDays({ ...file, ...other } as typeof file, { today }).msg).toBe('');
  }
});
