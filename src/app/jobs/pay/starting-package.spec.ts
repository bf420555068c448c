import type { CandidatePayPackagePreference } from '@app/core/api/pay-package-records';
import type { JobPayDetails, JobPayDetailsMaster } from '../job-pay-package';
import { dealSheetOf, packageOfApplication } from './deal-sheet';
import {
  notAllTaxed,
  offeredHousing,
  type PackageChoice,
  toPayPackage,
  whatIsMissing,
} from './package-rules';
import { hasWishes, type PackageSources, startingPackage } from './starting-package';

const benefit = (id: number, considerBenefitSelection: boolean) => ({
  id,
  considerBenefitSelection,
  name: `Benefit ${id}`,
  categoryId: id,
  categoryName: `Category ${id}`,
  displayOrder: id,
});
const master: JobPayDetailsMaster = {
  benefits: [benefit(1, true), benefit(2, true), benefit(9, false)],
  housingTypes: [
    { value: 'STIPEND', label: 'Housing Stipend' },
    { value: 'HOTEL', label: 'Company Provided Hotel' },
    { value: 'APARTMENT', label: 'Company Provided Apartment' },
    { value: 'NONE', label: 'No Housing' },
  ],
  dealSheetTravelAllowanceDTO: { id: 1, minValue: 100, maxValue: '500' },
  dealSheetPayPackageDetailsDTO: {
    dealSheetHousingTypeId: 'STIPEND',
    benefitIds: [1, 9, 77],
    dealSheetTravelAllowanceTypeId: 'AMOUNT',
  },
};
const taxedJob: JobPayDetailsMaster = {
  ...master,
  dealSheetPayPackageDetailsDTO: { dealSheetHousingTypeId: 'NONE' },
};
const wishes: CandidatePayPackagePreference = {
  candidateId: 1,
  dealSheetHousingTypeId: 'HOTEL',
  travelAmount: '200.00',
  autoSubmittal: false,
  benefitIds: [2],
};
const saved = { customPayPackage: true, modifiedById: 1, modifiedDate: '2027-01-01' };
const figures: JobPayDetails = { regularPayRate: 40, totalAmount: null };

/** As "HOTEL 2,9 $200"; a star for "All Taxed". */
const short = ({ housing, isAllTaxed, benefitIds, travelAmount }: PackageChoice) =>
  `${housing}${isAllTaxed ? '*' : ''} ${benefitIds.join()} $${travelAmount}`;

describe('a job’s pay begins', () => {
  it.each<[string, Partial<PackageSources>, string, 'known' | 'to be reckoned']>([
    ['with the job’s own package', { payDetails: figures }, 'STIPEND 1,9 $0', 'known'],
    [
      'without benefits where the job has none',
      { payDetails: figures, master: { ...master, benefits: null, housingTypes: null } },
      'STIPEND  $0',
      'known',
    ],
    [
      'with the package recorded for an application',
      {
        payDetails: {
          ...saved,
          dealSheetHousingTypeId: 'HOTEL',
          benefitIds: [2],
          totalAmount: 300,
        },
      },
      'HOTEL 2 $300',
      'known',
    ],
    [
      'without the benefits that the candidate has declined',
      { payDetails: { ...saved, dealSheetHousingTypeId: 'STIPEND', benefitIds: [] } },
      'STIPEND  $0',
      'known',
    ],
    [
      'with a package that nobody saved, reckoned for other housing',
      { payDetails: { dealSheetHousingTypeId: 'HOTEL', benefitIds: [2] } },
      'HOTEL 2 $0',
      'to be reckoned',
    ],
    [
      'with the housing of its figures where the job has no package',
      {
        master: { ...master, dealSheetPayPackageDetailsDTO: null },
        payDetails: { ...figures, dealSheetHousingTypeId: 'STIPEND' },
      },
      'STIPEND  $0',
      'to be reckoned',
    ],
    ['with the candidate’s wishes', { settings: wishes }, 'HOTEL 2 $200', 'to be reckoned'],
    [
      'without benefits for a candidate who wants none',
      { settings: { ...wishes, benefitIds: null } },
      'HOTEL 9 $200',
      'to be reckoned',
    ],
    [
      'within the bounds of the job',
      { settings: { ...wishes, travelAmount: 1200 } },
      'HOTEL 2 $500',
      'to be reckoned',
    ],
    [
      'with the job’s housing, where it doesn’t offer the wished one',
      { settings: { ...wishes, dealSheetHousingTypeId: 'APARTMENT' } },
      'STIPEND 2 $200',
      'to be reckoned',
    ],
    [
      'all taxed, as the candidate wishes',
      { settings: { ...wishes, dealSheetHousingTypeId: 'NONE' } },
      'NONE* 2 $0',
      'to be reckoned',
    ],
    [
      'all taxed, as the job pays, whatever is wished',
      { master: taxedJob, settings: wishes },
      'NONE* 2 $0',
      'to be reckoned',
    ],
    [
      'all taxed, when it was opened for that',
      { payDetails: figures, isTaxedWanted: true },
      'NONE* 1,9 $0',
      'to be reckoned',
    ],
    [
      'without a switch for who can’t customize',
      { master: taxedJob, payDetails: figures, canCustomize: false },
      'NONE  $0',
      'known',
    ],
  ])('%s', (_, sources, choice, state) => {
    const start = startingPackage({ master, canCustomize: true, ...sources });
    expect(short(start.choice)).toBe(choice);
    expect(start.figures !== undefined).toBe(state === 'known');
  });

  it.each([
    [undefined, false],
    [{ ...wishes, benefitIds: [], travelAmount: undefined }, false],
    [{ ...wishes, benefitIds: [], travelAmount: null }, true],
    [{ ...wishes, travelAmount: undefined }, true],
  ])('by the standing wishes %o: %s', (settings, counts) => {
    expect(hasWishes(settings)).toBe(counts);
  });
});

describe('the package', () => {
  const { choice: taxed, usual } = startingPackage({
    ...{ master, canCustomize: true, isTaxedWanted: true },
    payDetails: { ...figures, totalAmount: 150 },
  });

  it('comes back as it was when "All Taxed" is switched off, and without housing asks for one', () => {
    expect(short(notAllTaxed(taxed, usual))).toBe('STIPEND 1,9 $150');
    const open = notAllTaxed(taxed, taxed);
    expect(open.housing).toBeNull();
    expect(whatIsMissing(open, master)).toBe('Choose your housing');
  });

  it.each([
    [0, undefined],
    [null, undefined],
    [99, 'Check your travel allowance'],
    [500, undefined],
    [1000, 'Check your travel allowance'],
  ])('with an allowance of %s misses: %s', (travelAmount, missing) => {
    expect(whatIsMissing({ ...usual, travelAmount }, master)).toBe(missing);
  });

  it('is sent with what else the job’s own package holds', () => {
    const own = { ...master, dealSheetPayPackageDetailsDTO: { mobileBenefitIds: [1] } };
    expect(toPayPackage({ ...usual, benefitIds: [], travelAmount: 0 }, own)).toEqual({
      dealSheetHousingTypeId: 'STIPEND',
      benefitIds: [],
      mobileBenefitIds: [1],
      dealSheetTravelAllowanceTypeId: 'YES',
      totalAmount: 0,
      customize: false,
    });
  });

  it.each([
    { totalAmount: null, benefitIds: [], application: 'NONE', dealSheet: 'NONE', customize: false },
    {
      ...{ totalAmount: '0.00', benefitIds: [] },
      ...{ application: 'AMOUNT', dealSheet: 'NONE', customize: false },
    },
    { totalAmount: 0, benefitIds: [9], application: 'AMOUNT', dealSheet: 'NONE', customize: true },
    {
      ...{ totalAmount: '50.00', benefitIds: [] },
      ...{ application: 'AMOUNT', dealSheet: 'AMOUNT', customize: true },
    },
  ])(
    'of an allowance of $totalAmount goes out as $application, its deal sheet as $dealSheet',
    ({ totalAmount, benefitIds, application, dealSheet, customize }) => {
      const reckoned = { totalAmount, benefitIds };
      expect(packageOfApplication(reckoned).dealSheetTravelAllowanceTypeId).toBe(application);
      expect(dealSheetOf(reckoned)).toMatchObject({
        dealSheetTravelAllowanceTypeId: dealSheet,
        customize,
      });
    },
  );
});

it('"All Taxed" is a switch or a housing type, never both', () => {
  const labels = (canCustomize: boolean) =>
    offeredHousing(master, canCustomize).map(({ label }) => label);
  expect(labels(true)).toEqual(['Housing Stipend', 'Company Provided']);
  expect(labels(false)).toContain('No Housing');
});
