import type { PayPackageBenefit } from '../core/api/pay-package-records.ts';
import type { CustomPayPackageDTO } from '../core/preference/job-preference.ts';
import type { SelectOption } from '../core/select-option.ts';

/** What a candidate may choose of one job's pay package. */
export interface JobPayDetailsMaster {
  readonly benefits?: readonly PayPackageBenefit[] | null;
  /** "STIPEND", "NONE" (all pay is taxed) and others. */
  readonly housingTypes?: readonly SelectOption[] | null;
  /** Bounds in US dollars; without an id the allowance can't be changed. */
  readonly dealSheetTravelAllowanceDTO?: {
    readonly id?: number;
    readonly minValue?: number | string | null;
    readonly maxValue?: number | string | null;
  } | null;
  /** The package that holds while nothing is chosen. */
  readonly dealSheetPayPackageDetailsDTO?: CustomPayPackageDTO | null;
  readonly displayGreaterThanEightPayRate?: boolean;
  readonly displayGreaterThanFourtyPayRate?: boolean;
}

export interface PayDetailsRequest {
  /** The label, as the job carries it. */
  readonly jobType?: string;
  readonly vmOrganizationId: null;
  readonly vmJobId: null;
}

/** What a job pays with one package: US dollars, hours a week, rates an hour. */
export interface JobPayDetails {
  readonly dealSheetHousingTypeId?: string | null;
  readonly benefitIds?: readonly number[];
  readonly totalAmount?: number | string | null;
  readonly dealSheetTravelAllowanceTypeId?: string | null;
  /** The candidate has a package of their own for this job. */
  readonly customPayPackage?: boolean;
  readonly modifiedById?: number | null;
  readonly modifiedDate?: string | null;
  /** Help texts; may hold markup. */
  readonly benefitsInformation?: string;
  readonly housingInformation?: string;
  readonly travelAllowanceInformation?: string;
  /** Taxes, in percent. */
  readonly takeHomePercentage?: number;
  readonly scheduledHrs_1?: number;
  readonly regularHrs_1?: number;
  readonly greaterThanEightHrs_1?: number;
  readonly greaterThanTenHrs_1?: number;
  readonly greaterThanTwelveHrs_1?: number;
  readonly greaterThanFourtyHrs_1?: number;
  readonly regularPayRate?: number;
  readonly greaterThanEightPayRate?: number;
  readonly greaterThanFourtyPayRate?: number;
  readonly hourlyRate?: number;
  readonly hourlyLodging_1?: number;
  readonly hourlyMIE_1?: number;
  readonly lodgingAmount?: number;
  readonly mealAmount?: number;
  readonly weeklyPreTaxRevenue_1?: number;
  readonly weeklyTakeHomeTaxRevenue_1?: number;
  /** A year. */
  readonly salary?: number;
}

/** Hourly pay by the length of the day and of the week. */
export interface OvertimeRates {
  readonly greaterThanEightPayRate?: number;
  readonly greaterThanTenPayRate?: number;
  readonly greaterThanTwelvePayRate?: number;
  readonly greaterThanFourtyPayRate?: number;
}

/** The package of jobs that are applied for together: nobody has chosen anything for them. */
export function standardPackage(jobIds: readonly number[]): CustomPayPackageDTO {
  return {
    dealSheetHousingTypeId: null,
    jobIds,
    totalAmount: null,
    benefits: [],
    dealSheetTravelAllowanceTypeId: 'DEFAULT',
    customize: false,
  };
}

/** What is posted as the deal sheet of a job for which the candidate chose no package. */
export function defaultDealSheet({ dealSheetPayPackageDetailsDTO }: JobPayDetailsMaster) {
  const standard = dealSheetPayPackageDetailsDTO;
  return {
    dealSheetHousingTypeId: standard?.dealSheetHousingTypeId ?? null,
    benefitIds: standard?.benefitIds ?? null,
    dealSheetTravelAllowanceTypeId: standard?.dealSheetTravelAllowanceTypeId ?? null,
    totalAmount: null,
    // The server takes the number of benefits here, not a flag.
    customize: standard?.benefitIds?.length ?? null,
  };
}
