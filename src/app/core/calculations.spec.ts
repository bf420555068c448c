/*
 * Pins down the helpers for dates, pay, colours, providers, icons and cut texts. The date tests
 * run in New York time, set before each and undone after it. In the tables each row is a test of
 * its own, and its values fill the title.
 */
import {
  addDate,
  calculateHourlyEquivalent,
  calculateSalaryEquivalent,
  differenceInDates,
  formatDate,
  getBgColorByPercentage,
  getColorByPercentage,
  getDate,
  getShiftIconDetails,
  hasDatePassed,
  isProvider,
  jobTypeIconMapper,
  subtractDate,
  truncatedText,
} from './calculations';

describe('dates', () => {
  // West of Greenwich a day that is read as UTC turns into the day before.
  beforeEach(() => void vi.stubEnv('TZ', 'America/New_York'));
  afterEach(() => void vi.unstubAllEnvs());

  // A time with a zone is moved to local time: 02:00 UTC is 21:00 on the 4th in New York. Midnight
  // UTC is taken as a mere day and stays the 5th.
  it.each([
    ['2026-01-05', undefined, '2026-01-05'],
    ['2026-01-05', 'MM/DD/YYYY', '01/05/2026'],
    ['2026-01-05', 'MMMM YYYY', 'January 2026'],
    ['2026-01-05', 'MMM d, y', 'Jan 5, 2026'],
    ['2026-01-05T09:07:03', 'MM/DD/YYYY HH:mm:ss', '01/05/2026 09:07:03'],
    ['2026-01-05T02:00:00.000+0000', undefined, '2026-01-04'],
    ['2026-01-05T00:00:00.000+0000', undefined, '2026-01-05'],
    ['2026-01-05T00:00:00Z', undefined, '2026-01-05'],
    ['01/05/2026', undefined, '2026-01-05'],
    ['soon', undefined, null],
    ['', undefined, null],
    [null, undefined, null],
  ])('writes %s as %s: %s', (date, pattern, text) => {
    // Proves that the zone took effect: New York is 300 minutes behind UTC in January.
    expect(new Date(2026, 0, 5).getTimezoneOffset()).toBe(300);
    expect(formatDate(date, pattern)).toBe(text);
  });

  it('reads only the day of a text', () => {
    for (const text of ['2026-01-05T23:30:00Z', '01/05/2026', '01/05/2026 23:30', '1/5/2026']) {
      expect(getDate(text)).toEqual(new Date(2026, 0, 5));
    }
    // JavaScript's Date would roll this over to 3 March; getDate has to refuse it.
    expect(getDate('2026-02-31')).toBeNull();
    expect(getDate('')).toBeNull();
  });

  it('moves and compares by the calendar, also where a day has 23 hours', () => {
    expect(formatDate(addDate('2026-03-07', 2, 'd'))).toBe('2026-03-09');
    // 2023 has no 29 February, so the last day of that month is expected, not 1 March.
    expect(formatDate(subtractDate('2024-02-29', 1, 'y'))).toBe('2023-02-28');
    // 8 March 2026 has 23 hours here, so these midnights are 47 hours apart; whole blocks of 24
    // hours would give 1.
    expect(differenceInDates('2026-03-07', '2026-03-09')).toBe(2);
    // The time counts: 23 hours are no full day, though the date changes.
    expect(differenceInDates('2026-01-05T12:00', '2026-01-06T11:00')).toBe(0);
    // One day short of two years back, cut towards zero.
    expect(differenceInDates('2026-01-05', '2024-01-06', 'y')).toBe(-1);
    expect(hasDatePassed('2026-01-05', '2026-01-06')).toBe(true);
    expect(hasDatePassed('2026-01-05', '2026-01-05')).toBe(false);
  });
});

// Weeks of 36 and 39 hours both count as 36 × 52 = 1872; 40 gives 40 × 52 = 2080.
it.each([
  [35, null],
  [36, 1872],
  [39, 1872],
  [40, 2080],
  ['48', 2496],
  [50, null],
])('counts the hours a year of a %s hour week as %s', (week, year) => {
  expect(calculateSalaryEquivalent(week, 50)).toBe(year && 50 * year);
  // Rows without a year get a salary of 50, so their null comes from the hours and not from a
  // missing salary.
  expect(calculateHourlyEquivalent(week, 50 * (year ?? 1))).toBe(year && 50);
});

it('has no hourly equivalent without a salary, but a salary of nothing', () => {
  expect(calculateHourlyEquivalent(40, 0)).toBeNull();
  expect(calculateSalaryEquivalent(40, 0)).toBe(0);
});

// 50 and 51 mark the edge between two colours, and NaN has to end up with the colours of 100.
it.each([
  [50, '#FB0000', '#ffe6e6'],
  [51, '#F05A28', '#feefea'],
  [100, '#2DA645', '#2DA645'],
  [Number.NaN, '#2DA645', '#2DA645'],
])('colours %s percent', (percentage, color, background) => {
  expect(getColorByPercentage(percentage)).toBe(color);
  expect(getBgColorByPercentage(percentage)).toBe(background);
});

it.each([
  ['PHYS_ADV_PRACTICE', undefined, true],
  ['PHYS_ADV_PRACTICE', 'TRAVEL', false],
  ['ADVANCE_PRACTICE', 'LOCAL', true],
  ['NURSING', undefined, false],
  [undefined, undefined, false],
])('takes %s with %s as provider: %s', (offering, jobType, provider) => {
  expect(isProvider(offering, jobType)).toBe(provider);
});

it('gives job types and shifts their looks and leaves unknown ones plain', () => {
  const [perDiem, other] = jobTypeIconMapper([
    { label: 'PRN', value: 'PERDIEM' },
    { label: 'Other', value: 'OTHER' },
  ]);
  expect(perDiem).toMatchObject({ label: 'Per Diem', altImg: '/assets/icon/perdiem-on.svg' });
  // toEqual also rejects additional fields with a value, so an unknown type gets no icon.
  expect(other).toEqual({ label: 'Other', value: 'OTHER', isActive: false });
  expect(getShiftIconDetails('Nights').class).toBe('night-icon');
  expect(getShiftIconDetails('Flexible').class).toBe('custom-icon');
});

it('cuts only texts that are too long', () => {
  expect(truncatedText('Registered', 10)).toBe('Registered');
  // The limit counts the kept letters only; the dots come on top, seven characters in all.
  expect(truncatedText('Registered', 4)).toBe('Regi...');
});
