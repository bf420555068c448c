import { benefitGroups, hasChosenBenefits, withoutChosenBenefits } from './package-rules';

const benefit = (id: number, categoryName: string, displayOrder: number) => ({
  ...{ id, categoryName, displayOrder, name: `Benefit ${id}` },
  categoryId: categoryName === 'A' ? 2 : 1,
  considerBenefitSelection: id !== 3,
});
const benefits = [benefit(1, 'B', 3), benefit(2, 'A', 1), benefit(3, 'B', 2)];

describe('benefits', () => {
  it('stand in their own order, categories where their first benefit stands', () => {
    const { listHeaders, subItems } = benefitGroups(benefits);
    expect(listHeaders.map(({ label }) => label)).toEqual(['A', 'B']);
    expect(subItems['1']?.map(({ value }) => value)).toEqual([3, 1]);
  });

  it('that come with every package are no answer', () => {
    expect(hasChosenBenefits(benefits, [3])).toBe(false);
    expect(hasChosenBenefits(benefits, [3, 1])).toBe(true);
    expect(withoutChosenBenefits(benefits, [1, 2, 3])).toEqual([3]);
  });
});
