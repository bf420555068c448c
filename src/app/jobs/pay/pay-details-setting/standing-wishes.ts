import type {
  CandidatePayPackageOptions,
  CandidatePayPackagePreference,
} from '@app/core/api/pay-package-records';
import type { PackageFields } from '../package-fields/package-fields.component';
import { offeredBenefits } from '../package-rules';

export interface StandingWishes extends PackageFields {
  /** The candidate has said yes or no to benefits. */
  readonly isAnswered: boolean;
}

export const noWishes: StandingWishes = {
  housing: null,
  benefitIds: [],
  travelAmount: 0,
  isAnswered: false,
};

export function toWishes(
  { id, dealSheetHousingTypeId, benefitIds, travelAmount }: CandidatePayPackagePreference,
  { benefits }: CandidatePayPackageOptions,
): StandingWishes {
  return {
    housing: dealSheetHousingTypeId,
    benefitIds: offeredBenefits(benefits, benefitIds),
    travelAmount: travelAmount ?? 0,
    isAnswered: id !== undefined || (benefitIds?.length ?? 0) > 0,
  };
}

/** What is wished for, as the settings hold it. */
export function toSettings(
  { housing, benefitIds, travelAmount }: StandingWishes,
  { travelAmountEditable }: CandidatePayPackageOptions,
): Partial<CandidatePayPackagePreference> {
  return {
    dealSheetHousingTypeId: housing,
    benefitIds,
    travelAmount: travelAmountEditable ? (travelAmount ?? null) : 0,
  };
}
