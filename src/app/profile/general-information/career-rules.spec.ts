import { yearsOfExperience } from './career-rules';

it.each([
  { month: 1, year: 2020, years: 6.9 },
  { month: 12, year: 2025, years: 1 },
  { month: 12, year: 2026, years: 0 },
  { month: 3, year: 2027, years: 0 },
  { month: null, year: 2020, years: undefined },
])('Since $month/$year, seen in December 2026, it is $years years', ({ month, year, years }) => {
  expect(yearsOfExperience(month, year, new Date(2026, 11, 30))).toBe(years);
});
