import type { SelectOption } from '@app/core/select-option';
import type { JobPayDetailsMaster } from '../job-pay-package';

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
