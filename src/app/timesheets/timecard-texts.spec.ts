import { formatTime, totalHours, weekTotals } from './timecard-texts';

describe('hours', () => {
  it.each([
    [null, '', '0'],
    [0, '', '0'],
    [7, '07.00', '7.00'],
    [8.5, '08.50', '8.50'],
    [12.25, '12.25', '12.25'],
    [0.333, '00.333', '0.33'],
    [1040, '1040.00', '1,040.00'],
  ])('of %s are written as "%s" for a day and "%s" for a week', (hours, ofDay, ofWeek) => {
    expect([formatTime(hours), totalHours(hours)]).toEqual([ofDay, ofWeek]);
  });

  it('of overtime are those of the day where the agency counts by the day', () => {
    const week = { weeklyOverTimeHours: 4, enforceDailyOverTimeHours: 12 };
    const overtime = (isDaily: boolean) =>
      weekTotals({ ...week, timeCardOrganizationEnforceDailyOverTime: isDaily })[1]?.hours;
    expect([overtime(false), overtime(true)]).toEqual(['4.00', '12.00']);
  });
});
