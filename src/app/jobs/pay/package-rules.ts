import type {
  CandidatePayPackageOptions,
  PayPackageBenefit,
} from '@app/core/api/pay-package-records';
import { type Amount, amountOf } from '@app/core/money';
import type { CustomPayPackageDTO } from '@app/core/preference/job-preference';
import { hasId } from '@app/core/same-id';
import type { SelectOption } from '@app/core/select-option';
import type { GroupSelectSettings } from '@app/ui/group-select/group-select.component';
import type { JobPayDetails, JobPayDetailsMaster } from '../job-pay-package';

/** What the agency explains of a package; may hold markup. */
export interface HelpTexts {
  readonly housing?: string | null | undefined;
  readonly benefits?: string | null | undefined;
  readonly travel?: string | null | undefined;
}

export function helpTexts(source: JobPayDetails | CandidatePayPackageOptions): HelpTexts {
  return {
    housing: source.housingInformation,
    benefits: source.benefitsInformation,
    travel: source.travelAllowanceInformation,
  };
}

export function takeHomeHelp({ takeHomePercentage }: JobPayDetails): string {
  return takeHomePercentage
    ? 'The Pay Package details shown is an estimated breakdown. Estimated take home is based on a ' +
        `${takeHomePercentage}% tax burden.`
    : '';
}

/** Whether two records hold the same; none is like no other. */
export function isSame(one: object | undefined, other: object | undefined): boolean {
  return one !== undefined && JSON.stringify(one) === JSON.stringify(other);
}

/** Housing of a package in which all pay is taxed. */
export const ALL_TAXED = 'NONE';

/** Of one job. Where "All Taxed" is a switch of its own, it isn't one of them. */
export function offeredHousing(
  { housingTypes, dealSheetPayPackageDetailsDTO }: JobPayDetailsMaster,
  canCustomize: boolean,
): readonly SelectOption[] {
  if (!canCustomize || !dealSheetPayPackageDetailsDTO) return housingTypes ?? [];
  return standingHousing(housingTypes).filter(({ value }) => value !== ALL_TAXED);
}

/** Apartments are arranged by hand, hotels are what "provided" means. */
export function standingHousing(
  housingTypes: readonly SelectOption[] | null | undefined,
): SelectOption[] {
  return (housingTypes ?? [])
    .filter(({ label }) => label !== 'Company Provided Apartment')
    .map((each) =>
      each.label === 'Company Provided Hotel' ? { ...each, label: 'Company Provided' } : each,
    );
}

export interface AmountBounds {
  /** Not set: 0, null or absent. */
  readonly minValue?: Amount;
  readonly maxValue?: Amount;
}

/** The bound that an amount breaks, and which one that is. No allowance at all is always possible. */
export function brokenBound(
  value: Amount,
  { minValue, maxValue }: AmountBounds,
): { readonly name: 'minimum' | 'maximum'; readonly value: number } | undefined {
  const [amount, least, most] = [amountOf(value), amountOf(minValue), amountOf(maxValue)];
  if (!amount) return undefined;
  if (least && amount < least) return { name: 'minimum', value: least };
  if (most && amount > most) return { name: 'maximum', value: most };
  return undefined;
}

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

/** What a candidate has chosen of a job's pay package. */
export interface PackageChoice {
  /** None while it is still to be chosen. */
  readonly housing: string | null;
  /** "All Taxed" is on, which settles housing and travel allowance. */
  readonly isAllTaxed: boolean;
  readonly benefitIds: readonly number[];
  /** US dollars; none while the field is empty. */
  readonly travelAmount: number | null;
}

export function allTaxed(choice: PackageChoice): PackageChoice {
  return { ...choice, isAllTaxed: true, housing: ALL_TAXED, travelAmount: 0 };
}

/** Benefits stay; where the usual package has no housing, one is to be chosen. */
export function notAllTaxed(choice: PackageChoice, usual: PackageChoice): PackageChoice {
  const housing = usual.housing === ALL_TAXED ? null : usual.housing;
  return { ...choice, isAllTaxed: false, housing, travelAmount: usual.travelAmount };
}

/** The choice as the platform reckons with it. What else the job's own package holds travels along. */
export function toPayPackage(
  { housing, benefitIds, travelAmount }: PackageChoice,
  { dealSheetPayPackageDetailsDTO }: JobPayDetailsMaster,
): CustomPayPackageDTO {
  const standard = dealSheetPayPackageDetailsDTO;
  return {
    ...standard,
    dealSheetTravelAllowanceTypeId:
      standard?.dealSheetTravelAllowanceTypeId === 'NONE' ? 'NONE' : 'YES',
    dealSheetHousingTypeId: housing,
    benefitIds,
    totalAmount: travelAmount,
    customize: (travelAmount ?? 0) > 0 || benefitIds.length > 0,
  };
}

/** Why nobody can apply with this choice yet. */
export function whatIsMissing(
  choice: PackageChoice,
  master: JobPayDetailsMaster,
): string | undefined {
  const bound = brokenBound(choice.travelAmount, master.dealSheetTravelAllowanceDTO ?? {});
  if (!choice.housing && master.housingTypes?.length) return 'Choose your housing';
  if (bound) return 'Check your travel allowance';
  return undefined;
}
