import type { PayPackageBenefit } from '@app/core/api/pay-package-records';
import { hasId } from '@app/core/same-id';
import type { GroupSelectSettings } from '@app/ui/group-select/group-select.component';

/** A job or a package without any has an empty list, null, or nothing. */
type Benefits = readonly PayPackageBenefit[] | null | undefined;
type Ids = readonly number[] | null | undefined;

/** The benefits by category, as the picker lists them; a category stands where its first benefit does. */
export function benefitGroups(
  benefits: Benefits,
): Pick<GroupSelectSettings, 'listHeaders' | 'subItems'> {
  const sorted = [...(benefits ?? [])].sort((a, b) => a.displayOrder - b.displayOrder);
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
export function offeredBenefits(benefits: Benefits, ids: Ids): number[] {
  return (benefits ?? []).map(({ id }) => id).filter((id) => hasId(ids, id));
}

/** Some benefits come with every package: who has only those has answered "No". */
export function hasChosenBenefits(benefits: Benefits, ids: Ids): boolean {
  return offeredBenefits(benefits?.filter(isChosen), ids).length > 0;
}

/** What is left after "No". */
export function withoutChosenBenefits(benefits: Benefits, ids: Ids): number[] {
  return offeredBenefits(
    benefits?.filter((each) => !isChosen(each)),
    ids,
  );
}

const isChosen = ({ considerBenefitSelection }: PayPackageBenefit) => considerBenefitSelection;
