import type { SelectOption } from './select-option.ts';

export const BestTimeToContactOptions: readonly SelectOption[] = [
  { label: 'Morning', value: 'MORNING' },
  { label: 'Afternoon', value: 'AFTERNOON' },
  { label: 'Evening', value: 'EVENING' },
  { label: 'Anytime', value: 'ANYTIME' },
];

export const ShiftTypeOptions: readonly SelectOption[] = [
  { label: 'Days', value: 1 },
  { label: 'Mids', value: 2 },
  { label: 'Nights', value: 3 },
];

/** Hours a week. */
export const ScheduledHoursOptions: readonly SelectOption[] = [
  { label: '36 Hrs', value: 36 },
  { label: '40 Hrs', value: 40 },
  { label: '48 Hrs', value: 48 },
];

export const ContractLengthOptions: readonly SelectOption[] = [
  { label: '13 Weeks', value: 13 },
  { label: '8 Weeks', value: 8 },
  { label: '6 Weeks', value: 6 },
];

/** `value` is the smallest and the largest number of beds; "null" stands for no upper bound. */
export const HospitalSizeOptions: readonly SelectOption[] = [
  { label: '100 Beds or Less', value: '0,100' },
  { label: '101 - 200 Beds', value: '101,200' },
  { label: '201 - 300 Beds', value: '201,300' },
  { label: '301 - 400 Beds', value: '301,400' },
  { label: '401 - 500 Beds', value: '401,500' },
  { label: '500+ Beds', value: '500,null' },
];

/** What lists of jobs and shifts are sorted by. */
export const SortField = {
  AllFacilities: 'allFacilities',
  ClosestToHome: 'distance',
  HighestPay: 'billRate',
  RecentlyPosted: 'postedDate',
} as const;
export type SortField = (typeof SortField)[keyof typeof SortField];

/** The offerings of providers; all others are nursing, allied and the like. */
export const OfferingType = {
  OFFERING_PHYSICIAN: 'PHYS_ADV_PRACTICE',
  OFFERING_ADV_PRACTICE: 'ADVANCE_PRACTICE',
} as const;
export type OfferingType = (typeof OfferingType)[keyof typeof OfferingType];

/** Job types as searches and preferences carry them. */
export const JobType = {
  Travel: 'TRAVEL',
  PerDiem: 'PERDIEM',
  Local: 'LOCAL',
  Staff: 'PERM',
} as const;
export type JobType = (typeof JobType)[keyof typeof JobType];

/** Job types as the job details know them; note the spelling of "Travel". */
export const JobTypeCode = {
  JOB_TYPE_STAFF: 'PERM',
  JOB_TYPE_LOCAL: 'LOCAL',
  JOB_TYPE_TRAVEL: 'Travel',
} as const;
export type JobTypeCode = (typeof JobTypeCode)[keyof typeof JobTypeCode];

/** A candidate's answer to a job offer. */
export const OfferResponseStatus = {
  OFFER_ACCEPTED: 'OFFER_ACCEPTED',
  OFFER_DECLINED: 'OFFER_DECLINED',
  WITHDRAWN: 'WITHDRAWN',
  OFFER_ACCEPTED_WITH_CONDITION: 'OFFER_ACCEPTED_WITH_CONDITION',
} as const;
export type OfferResponseStatus = (typeof OfferResponseStatus)[keyof typeof OfferResponseStatus];

/** Why an offer is declined or an application withdrawn. */
export const DeclineReason = {
  ANOTHER_JOB_OPPORTUNITY: 'Received another job opportunity',
  TAKING_TIME_OFF: 'Taking much needed time off',
  NEED_MORE_MONEY: 'Pay is not adequate',
  OTHER: 'Other',
} as const;
export type DeclineReason = keyof typeof DeclineReason;

export function buildDeclineReasonOptions(): SelectOption[] {
  return Object.entries(DeclineReason).map(([value, label]) => ({ label, value }));
}
