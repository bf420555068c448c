/** A candidate's standing pay package settings. */
export interface PayPackage {
  readonly id: number;
  readonly candidateId: number;
  readonly dealSheetHousingTypeId: string | null;
  /** US dollars. */
  readonly travelAmount: number | string | null;
  readonly autoSubmittal: boolean;
  readonly benefitIds: readonly number[];
  readonly finalDealSheet: boolean;
}

const benefit = (id: number, name: string, categoryId: number, categoryName: string) => ({
  id,
  name,
  categoryId,
  categoryName,
  displayOrder: id,
  considerBenefitSelection: true,
});

/** What the agency lets candidates choose from. */
export const payPackageOptions = {
  benefits: [
    benefit(1, 'Medical plan', 1, 'Health'),
    benefit(2, 'Dental and vision', 1, 'Health'),
    benefit(3, 'Retirement plan', 2, 'Savings'),
  ],
  housingTypes: [
    { value: 'STIPEND', label: 'Housing stipend' },
    { value: 'PROVIDED', label: 'Housing provided' },
    { value: 'NONE', label: 'No housing' },
  ],
  travelAmountEditable: true,
  maxTravelAmount: 1500,
  payPackageSetting: 'These settings are used for every job that you apply to.',
  submittalPreferences: 'Choose which jobs we may apply to for you.',
  benefitsInformation: 'Benefits start on the first day of your assignment.',
  housingInformation: 'Choose a stipend if you find a place by yourself.',
  travelAllowanceInformation: 'Paid with the first and the last week of an assignment.',
  takeHomePercentage: 78,
};
