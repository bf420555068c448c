import type { PayPackageBenefit } from '@app/core/api/pay-package-records';
import type { GroupSelectSettings } from '@app/ui/group-select/group-select.component';

type Benefits = readonly PayPackageBenefit[];
type Ids = readonly number[];

/** The benefits by category, as the picker lists them; a category stands where its first benefit does. */
export function benefitGroups(
  benefits: Benefits = [],
): Pick<GroupSelectSettings, 'listHeaders' | 'subItems'> {
  const sorted = [...benefits].sort((a, b) => a.displayOrder - b.displayOrder);
  const categories = new Map(sorted.map((each) => [each.categoryId, each.categoryName]));
  return {
    listHeaders: [...categories].map(([value, label]) => ({ value, label })),
    subItems: Object.fromEntries(
      [...categories.keys()].map((category) => [
        category,
        sorted
          .filter((each) => each.categoryId === category)
          .map(({ id, name }) => ({ value: id, label: name })),
      ]),
    ),
  };
}

/** Of the ids those that are on offer, in the order of the offer. */
export function offeredBenefits(benefits: Benefits = [], ids: Ids | null = []): number[] {
  return benefits.map(({ id }) => id).filter((id) => ids?.includes(id));
}

/** Some benefits come with every package: who has only those has answered "No". */
export function hasChosenBenefits(benefits: Benefits = [], ids: Ids = []): boolean {
  return benefits.some((each) => each.considerBenefitSelection && ids.includes(each.id));
}

/** What is left after "No". */
export function withoutChosenBenefits(benefits: Benefits = [], ids: Ids = []): number[] {
  return offeredBenefits(
    benefits.filter((each) => !each.considerBenefitSelection),
    ids,
  );
}
