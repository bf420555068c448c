import type { CustomPayPackageDTO } from '@app/core/preference/job-preference';
import type { JobPayDetailsMaster } from '../job-pay-package';
import { ALL_TAXED } from './housing-options';
import { brokenBound } from './travel-amount';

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
