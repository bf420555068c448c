import { educationRow, employmentRow, type ResumeEntry } from './resume-sections';

describe('The list of a resume', () => {
  // West of Greenwich a first of the month that is read as UTC falls into the month before. A change is a moment, and
  // does.
  beforeEach(() => void vi.stubEnv('TZ', 'America/Los_Angeles'));
  afterEach(() => void vi.unstubAllEnvs());

  it.each<[string, string[], () => ResumeEntry]>([
    ['Halden College', [], () => educationRow({ educationId: 1, schoolName: 'Halden College' })],
    [
      'Halden College, 05/2016',
      ['Updated 02/2026'],
      () =>
        educationRow({
          educationId: 1,
          schoolName: 'Halden College',
          graduationDate: '2016-05-01',
          modifiedDate: '2026-03-01T02:10:00Z',
        }),
    ],
    [
      'Lakeside',
      ['01/2024 - Present'],
      () => employmentRow({ id: 1, hospitalName: 'Lakeside', employedFromDate: '2024-01-01' }),
    ],
    [
      'Employment Gap',
      ['06/2023 - 12/2023'],
      () =>
        employmentRow({
          id: 1,
          employmentHistoryType: 'GAP',
          hospitalName: 'Lakeside',
          employedFromDate: '2023-06-01',
          employedToDate: '2023-12-31',
        }),
    ],
  ])('shows "%s" with %o', (title, lines, row) => {
    expect(row()).toMatchObject({ title, lines });
  });
});
