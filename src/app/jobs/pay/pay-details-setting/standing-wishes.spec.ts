import type { CandidatePayPackageOptions } from '@app/core/api/pay-package-records';
import { noWishes, toSettings, toWishes } from './standing-wishes';

const first = { candidateId: 1, dealSheetHousingTypeId: null, autoSubmittal: true };
const benefit = { name: '', categoryId: 1, categoryName: '', considerBenefitSelection: true };
const options: CandidatePayPackageOptions = {
  benefits: [3, 1].map((id) => ({ ...benefit, id, displayOrder: id })),
  housingTypes: [],
  travelAmountEditable: true,
  maxTravelAmount: 500,
};

describe('standing wishes', () => {
  it.each([
    ['nobody has saved', first, { isAnswered: false, benefitIds: [], travelAmount: 0 }],
    ['say no to benefits', { ...first, id: 7, benefitIds: null }, { isAnswered: true }],
    ['name a benefit that is gone', { ...first, benefitIds: [1, 9, 3] }, { benefitIds: [3, 1] }],
    [
      'come with an amount as text',
      { ...first, travelAmount: '250.00' },
      { travelAmount: '250.00' },
    ],
  ])('that %s', (_, saved, wishes) => {
    expect(toWishes(saved, options)).toMatchObject(wishes);
  });

  it('leave automatic applications alone, and no allowance where none can be chosen', () => {
    const locked = { ...options, travelAmountEditable: false };
    const settings = toSettings({ ...noWishes, travelAmount: 300 }, locked);
    expect(settings).toMatchObject({ travelAmount: 0 });
    expect(settings).not.toHaveProperty('autoSubmittal');
  });
});
