import { payFacts, positionFacts } from './offer-facts';
import type { OfferDetails } from './submittal-records';

const contract: OfferDetails = {
  jobSubmittalId: 1,
  jobId: 2,
  profession: 'Registered Nurse',
  specialty: 'ICU',
  startDate: '2027-01-05',
  endDate: '2027-04-06',
  shift: 'Nights',
  scheduledHours: '36 Hrs/Wk',
  weeklyRate: 0,
  taxableHourlyPayRate: 0,
  lodgingStipend: '1234.5',
};

const read = (facts: readonly { label: string; value: string }[]) =>
  Object.fromEntries(facts.map(({ label, value }) => [label, value]));

it('tells the whole position when the contract is signed in the app', () => {
  expect(read(positionFacts(contract, { isAcceptedBySigning: true }))).toEqual({
    'Profession/Specialty': 'Registered Nurse - ICU',
    'Assignment Dates': '01/05/2027 - 04/06/2027',
    Duration: 'N/A',
    Shift: 'Nights 36\u00a0Hrs/Wk',
  });
  const facts = positionFacts(contract, { isAcceptedBySigning: false });
  expect(facts[0]?.label).toBe('Assignment Dates');
});

it('tells nothing of an amount that is missing, and "None" of a rate that is', () => {
  expect(read(payFacts(contract))).toEqual({
    'Gross Weekly Compensation': '$0.00',
    'Estimated Weekly Take Home': '',
    'Taxable Hourly Pay Rate': 'None',
    'Travel Allowance': 'None',
    'Weekly Non-Taxable Lodging Stipend': '$1,234.50',
    'Weekly Non-Taxable M&IE Stipend': '',
  });
  const staff = { ...contract, jobType: 'Permanent', finalSalary: 82_000 };
  expect(read(payFacts(staff))).toEqual({
    Salary: '$82,000.00',
    Hourly: 'N/A',
    'Relocation Package': 'N/A',
    'Sign On Bonus': 'N/A',
  });
});

it.each([
  [40, true, true, ['On Call Rate', 'Call Back Rate']],
  [40, false, true, []],
  [41, false, true, ['Overtime Rate', 'Holiday Rate']],
  [41, true, true, ['Overtime Rate', 'On Call Rate']],
  [41, true, false, []],
  [undefined, true, true, []],
])('with %s hours a week, on call %s and overtime %s, shows %j', (hours, onCall, over, labels) => {
  const offer = {
    ...contract,
    scheduledHrs_1: hours ?? null,
    displayOnCallPayMobileJob: onCall,
    displayGreaterThanFourtyPayRate: over,
  };
  expect(
    payFacts(offer)
      .slice(4, -2)
      .map(({ label }) => label),
  ).toEqual(labels);
});
