/** A candidate's standing pay package settings. */
export interface PayPackage {
  readonly id: number;
  readonly candidateId: number;
  /**
   * Typed as any text, so the compiler does not check it against the housing type codes in
   * payPackageOptions.
   */
  readonly dealSheetHousingTypeId: string | null;
  /** US dollars. */
  readonly travelAmount: number | string | null;
  /**
   * The submittalPreferences text below explains this switch to the candidate.
   */
  readonly autoSubmittal: boolean;
  /**
   * Ids as in payPackageOptions.benefits, by which weeklyCosts is keyed too. Benefit 41 has no
   * entry there, so looking up its cost gives undefined and a sum has to allow for that.
   */
  readonly benefitIds: readonly number[];
  readonly finalDealSheet: boolean;
}

/**
 * The tens of the id are the category: 21 and 22 both give Math.floor(id / 10) = 2, so they must
 * be passed the same category name. Because the id is also the display order, benefits of one
 * category stay together when sorted. A category has room for ten ids at most.
 */
const benefit = (id: number, category: string, name: string, considerBenefitSelection = true) => ({
  id,
  name,
  categoryId: Math.floor(id / 10),
  categoryName: category,
  displayOrder: id,
  considerBenefitSelection,
});

/** What a benefit takes from the weekly pay, in dollars. */
export const weeklyCosts: Readonly<Record<number, number>> = {
  11: 24,
  12: 46,
  21: 9,
  22: 14,
  31: 12,
};

/** What the agency lets candidates choose from. */
export const payPackageOptions = {
  benefits: [
    benefit(11, 'Medical', 'Basic medical plan'),
    benefit(12, 'Medical', 'Comprehensive medical plan'),
    benefit(21, 'Dental and vision', 'Dental'),
    benefit(22, 'Dental and vision', 'Dental and vision'),
    benefit(31, 'Savings', '401(k) with company match'),
    // Comes with every package.
    benefit(41, 'Credentials', 'License and certification refunds', false),
  ],
  housingTypes: [
    { value: 'STIPEND', label: 'Housing Stipend' },
    { value: 'HOTEL', label: 'Company Provided Hotel' },
    { value: 'APARTMENT', label: 'Company Provided Apartment' },
    { value: 'NONE', label: 'No Housing' },
  ],
  travelAmountEditable: true,
  maxTravelAmount: 1500,
  payPackageSetting:
    'The pay details of every job start with these settings. If you apply without opening them, you get the job’s own package.',
  submittalPreferences: 'When this is on, we submit you to new jobs that match your profile.',
  benefitsInformation: 'Benefits start on the first day of your assignment.',
  housingInformation: 'Choose a stipend if you find a place by yourself.',
  travelAllowanceInformation: 'Paid with the first and the last week of an assignment.',
  // Taxes.
  takeHomePercentage: 22,
};
