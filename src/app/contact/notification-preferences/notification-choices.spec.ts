import { FIRST_CHOICES, toChoices } from './notification-choices';

describe('the choices of a phone', () => {
  const stored = {
    ...FIRST_CHOICES,
    jobMatchingUpdates: true,
    perDiemUpdates: true,
    shiftMatchingUpdates: true,
    prndaily: true,
  };

  it('are the first ones until something is stored', () => {
    expect(toChoices(null, true)).toEqual(FIRST_CHOICES);
  });

  it.each([
    {
      isPerDiem: true,
      shown: { perDiemUpdates: true, shiftMatchingUpdates: true, prndaily: true },
    },
    {
      isPerDiem: false,
      shown: { perDiemUpdates: false, shiftMatchingUpdates: false, prndaily: null },
    },
  ])('hold news of shifts only for per diem ($isPerDiem); no frequency means weekly', (row) => {
    expect(toChoices(stored, row.isPerDiem)).toMatchObject({ ...row.shown, daily: false });
  });
});
