import type { SelectOption } from '../select-option.ts';

/** What a candidate's applications ask for unless a job's own package is chosen. */
export interface CandidatePayPackageRequest {
  readonly candidateId: number;
  /** One of the options' housing types. */
  readonly dealSheetHousingTypeId: string | null;
  /** US dollars; a text with two decimals once the field was left. */
  readonly travelAmount: number | string | null;
  /** Applications go out by themselves. */
  readonly autoSubmittal: boolean;
  readonly benefitIds: readonly number[];
}

export interface CandidatePayPackagePreference extends Omit<
  CandidatePayPackageRequest,
  'benefitIds' | 'travelAmount'
> {
  /** Absent until the first save. */
  readonly id?: number;
  readonly benefitIds?: readonly number[] | null;
  readonly travelAmount?: number | string | null;
  /** The benefits can be viewed but not changed any more. */
  readonly finalDealSheet?: boolean;
}

export interface PayPackageBenefit {
  readonly id: number;
  readonly name: string;
  readonly categoryId: number;
  readonly categoryName: string;
  readonly displayOrder: number;
  readonly considerBenefitSelection: boolean;
}

/** What may be chosen, and what the screens say about it. */
export interface CandidatePayPackageOptions {
  readonly benefits: readonly PayPackageBenefit[] | null;
  readonly housingTypes: readonly SelectOption[] | null;
  readonly travelAmountEditable: boolean;
  readonly maxTravelAmount: number;
  readonly payPackageSetting?: string | null;
  readonly submittalPreferences?: string | null;
  /** Help texts; they may hold markup. */
  readonly benefitsInformation?: string | null;
  readonly housingInformation?: string | null;
  readonly travelAllowanceInformation?: string | null;
  readonly takeHomePercentage?: number;
}

/** The settings with what they are made from. */
export interface PayPackageSettings {
  readonly candidatePayPackageData: CandidatePayPackageOptions;
  readonly candidatePayPackageDetails: CandidatePayPackagePreference;
  /** The benefits can be viewed but not changed any more. */
  readonly isFinalDealSheet: boolean;
}
