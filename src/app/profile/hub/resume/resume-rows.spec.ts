import { educationRow, employmentRow } from './resume-rows';

it.each([
  [educationRow({ educationId: 1, schoolName: 'Halden College' }), 'Halden College', []],
  [
    educationRow({
      educationId: 1,
      schoolName: 'Halden College',
      graduationDate: '2016-05-01',
      modifiedDate: '2026-03-01T02:10:00Z',
    }),
    'Halden College, 05/2016',
    ['Updated 03/2026'],
  ],
  [
    employmentRow({ id: 1, hospitalName: 'Lakeside', employedFromDate: '2024-01-01' }),
    'Lakeside',
    ['01/2024 - Present'],
  ],
  [
    employmentRow({
      id: 1,
      employmentHistoryType: 'GAP',
      hospitalName: 'Lakeside',
      employedFromDate: '2023-06-01',
      employedToDate: '2023-12-31',
    }),
    'Employment Gap',
    ['06/2023 - 12/2023'],
  ],
])('lists %o as "%s" with %o', (row, title, lines) => {
  expect(row).toMatchObject({ title, lines });
});
