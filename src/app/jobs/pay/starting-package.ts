import type { CandidatePayPackagePreference } from '@app/core/api/pay-package-records';
import { amountOf } from '@app/core/money';
import type { JobPayDetails, JobPayDetailsMaster } from '../job-pay-package';
import {
  ALL_TAXED,
  allTaxed,
  brokenBound,
  offeredBenefits,
  offeredHousing,
  type PackageChoice,
  withoutChosenBenefits,
} from './package-rules';

/** Where the screen begins. */
interface StartingPackage {
  readonly choice: PackageChoice;
  /** What comes back when "All Taxed" is switched off. */
  readonly usual: PackageChoice;
  /** The figures that belong to it have arrived already. */
  readonly figures?: JobPayDetails;
}

export interface PackageSources {
  readonly master: JobPayDetailsMaster;
  /** "All Taxed" is a switch of its own, not one of the housing types. */
  readonly canCustomize: boolean;
  /** The screen was opened to see the package without tax-free pay. */
  readonly isTaxedWanted?: boolean | undefined;
  /** The candidate's standing wishes: they count for a job without a package of its own. */
  readonly settings?: CandidatePayPackagePreference | null | undefined;
  /** The package that is recorded for the job, with its figures. */
  readonly payDetails?: JobPayDetails | null | undefined;
}

export function startingPackage(sources: PackageSources): StartingPackage {
  const { payDetails, isTaxedWanted, canCustomize } = sources;
  const standard = standardChoice(sources);
  const chosen = payDetails
    ? recordedChoice(standard, payDetails)
    : wishedChoice(standard, sources);
  const usual = canCustomize && chosen.housing === ALL_TAXED ? allTaxed(chosen) : chosen;
  const choice = isTaxedWanted ? allTaxed(usual) : usual;
  const isReckoned =
    payDetails && choice.housing === usual.housing && !isOutdated(payDetails, usual, standard);
  return { choice, usual, ...(isReckoned && { figures: payDetails }) };
}

function standardChoice({ master }: PackageSources): PackageChoice {
  const standard = master.dealSheetPayPackageDetailsDTO;
  return {
    housing: standard?.dealSheetHousingTypeId ?? null,
    isAllTaxed: false,
    benefitIds: offeredBenefits(master.benefits, standard?.benefitIds),
    travelAmount: amountOf(standard?.totalAmount) ?? null,
  };
}

function recordedChoice(standard: PackageChoice, recorded: JobPayDetails): PackageChoice {
  const hasBenefits = (recorded.benefitIds?.length ?? 0) > 0;
  const isOwn = recorded.customPayPackage === true || hasBenefits;
  const housing = recorded.dealSheetHousingTypeId ?? null;
  return {
    ...standard,
    // Without a package of the job's own, its figures still tell for which housing they are.
    housing: (isOwn && housing) || (standard.housing ?? housing),
    // In a package that the candidate has saved, none are none.
    benefitIds:
      hasBenefits || isSaved(recorded) ? (recorded.benefitIds ?? []) : standard.benefitIds,
    travelAmount: amountOf(recorded.totalAmount) ?? 0,
  };
}

/** The figures of a package that nobody has saved may be those of another housing. */
function isOutdated(recorded: JobPayDetails, usual: PackageChoice, standard: PackageChoice) {
  const reckonedFor = recorded.dealSheetHousingTypeId ?? usual.housing;
  return (
    reckonedFor !== usual.housing || (!isSaved(recorded) && usual.housing !== standard.housing)
  );
}

function isSaved({ modifiedById, modifiedDate }: JobPayDetails): boolean {
  return modifiedById != null && modifiedDate != null;
}

/** True when the standing wishes say anything about a package. */
export function hasWishes(
  settings: CandidatePayPackagePreference | null | undefined,
): settings is CandidatePayPackagePreference {
  if (!settings) return false;
  return (settings.benefitIds?.length ?? 0) > 0 || Number(settings.travelAmount) > -1;
}

function wishedChoice(standard: PackageChoice, sources: PackageSources): PackageChoice {
  const { master, settings } = sources;
  if (!settings) return standard;
  const benefitIds = settings.benefitIds?.length
    ? offeredBenefits(master.benefits, settings.benefitIds)
    : withoutChosenBenefits(master.benefits, standard.benefitIds);
  // A job that pays everything taxed leaves no more to wish for.
  if (standard.housing === ALL_TAXED) return { ...standard, benefitIds, travelAmount: 0 };
  const housing = wishedHousing(settings.dealSheetHousingTypeId, sources) ?? standard.housing;
  return { ...standard, housing, benefitIds, travelAmount: wishedAmount(settings, master) };
}

/** None when this job doesn't offer what the candidate usually takes. */
function wishedHousing(housing: string | null, { master, canCustomize }: PackageSources) {
  if (canCustomize && housing === ALL_TAXED) return housing;
  const offered = offeredHousing(master, canCustomize);
  return offered.some(({ value }) => value === housing) ? housing : undefined;
}

/** As near to the wish as the job allows. */
function wishedAmount(
  { travelAmount }: CandidatePayPackagePreference,
  master: JobPayDetailsMaster,
) {
  const amount = Math.max(amountOf(travelAmount) ?? 0, 0);
  return brokenBound(amount, master.dealSheetTravelAllowanceDTO ?? {})?.value ?? amount;
}
