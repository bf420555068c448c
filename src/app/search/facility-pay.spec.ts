import { facilityPay } from './facility-pay';

describe('the pay of a facility', () => {
  it.each([
    [
      { minRate: 30, maxRate: 40, minShiftPay: 360, maxShiftPay: 480 },
      '$360.00 - $480.00',
      '$30.00 - $40.00/HR',
    ],
    [{ minRate: 30, maxRate: 40, minShiftPay: 360, maxShiftPay: 360 }, '$30.00 - $40.00/HR'],
    [
      { minRate: 30, maxRate: 30, minShiftPay: 1234.5, maxShiftPay: 1234.5 },
      '$1,234.50',
      '$30.00/HR',
    ],
    [{ minRate: 30, maxRate: 30, minShiftPay: 300, maxShiftPay: 360 }, '$30.00/HR'],
    [{ minShiftPay: 300, maxShiftPay: 300, regularPayRateRange: '$30 - $35' }, '$30 - $35/HR'],
    [{}],
  ])('%j reads %s %s', (facility, ...expected) => {
    expect(facilityPay(facility).map(({ amount, unit }) => amount + unit)).toEqual(expected);
  });
});
