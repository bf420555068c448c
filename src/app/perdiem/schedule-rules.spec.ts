import type { SchedulerShift } from './schedule-records';
import { meaningfulDays, withoutVoidShifts } from './schedule-rules';

describe('shifts of a schedule', () => {
  it.each([
    { order: 'CLOSED', own: 'CLIENT_CONFIRMED', stays: false },
    { order: 'CLOSED', own: 'CANCELLED', stays: true },
    { order: 'CLOSED', own: 'CLIENT_CONFIRMED', jobId: 5, stays: true },
    { order: 'CONFIRMATION_PENDING', own: 'CLIENT_CONFIRMED', stays: true },
  ])('$own on an order that is $order stays: $stays', ({ order, own, jobId, stays }) => {
    const shift = { orderStatusCode: order, candOrderStatusCode: own, jobId } as SchedulerShift;
    expect(withoutVoidShifts([shift])).toHaveLength(stays ? 1 : 0);
  });
});

describe('days of availability', () => {
  it('keeps the days that say something, with known shift types', () => {
    const day = (date: string, shiftTypes: string[], allDay = false) => ({
      date,
      shiftTypes,
      allDay,
    });
    const unavailable = { unavailabilityId: 1, startTime: '08:00', endTime: '10:00' };
    const days = [
      day('2027-01-01', ['1', '4']),
      day('2027-01-02', ['4']),
      day('2027-01-03', [], true),
      { ...day('2027-01-04', []), shiftTypes: null, unavailability: [unavailable] },
    ];
    expect(meaningfulDays(days).map((each) => [each.date, ...each.shiftTypes])).toEqual([
      ['2027-01-01', '1'],
      ['2027-01-03'],
      ['2027-01-04'],
    ]);
  });
});
