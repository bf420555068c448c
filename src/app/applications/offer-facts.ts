import { formatDate } from '@app/core/calculations';
import { type Amount, amountOf, dollars } from '@app/core/money';
import { OfferResponseStatus } from '@app/core/options';
import { groupTimeOff } from './offer-details/time-off';
import type { OfferDetails } from './submittal-records';

interface OfferFact {
  readonly label: string;
  readonly value: string;
}

export const isPermanent = ({ jobType }: OfferDetails): boolean => jobType === 'Permanent';

export function isAccepted({ lastAction }: OfferDetails): boolean {
  return (
    lastAction === OfferResponseStatus.OFFER_ACCEPTED ||
    lastAction === OfferResponseStatus.OFFER_ACCEPTED_WITH_CONDITION
  );
}

/** `isAcceptedBySigning`: its contract is signed in the app. */
export function positionFacts(
  offer: OfferDetails,
  { isAcceptedBySigning }: { isAcceptedBySigning: boolean },
): readonly OfferFact[] {
  const { profession, specialty, startDate, endDate, duration } = offer;
  const role = [profession, specialty].filter(Boolean).join(' - ');
  // A line ends before the number, not after it.
  const hours = offer.scheduledHours?.replace(' ', '\u00a0');
  const shift = { label: 'Shift', value: [offer.shift || 'N/A', hours].join(' ') };
  if (isPermanent(offer)) {
    return [
      { label: 'Profession Specialty', value: role },
      { label: 'Start Date', value: day(startDate) },
      shift,
    ];
  }
  return [
    ...(isAcceptedBySigning ? [{ label: 'Profession/Specialty', value: role }] : []),
    { label: 'Assignment Dates', value: [startDate, endDate].map(day).filter(Boolean).join(' - ') },
    { label: 'Duration', value: duration || 'N/A' },
    shift,
  ];
}

export function payFacts(offer: OfferDetails): readonly OfferFact[] {
  if (isPermanent(offer)) {
    return [
      { label: 'Salary', value: money(offer.finalSalary) || 'N/A' },
      { label: 'Hourly', value: money(offer.finalHourly) || 'N/A' },
      { label: 'Relocation Package', value: offer.relocationPackage || 'N/A' },
      { label: 'Sign On Bonus', value: offer.signOnBonusDetails || 'N/A' },
    ];
  }
  return [
    { label: 'Gross Weekly Compensation', value: money(offer.weeklyRate) },
    { label: 'Estimated Weekly Take Home', value: money(offer.weeklyTakeHomeRevenue) },
    { label: 'Taxable Hourly Pay Rate', value: moneyOrNone(offer.taxableHourlyPayRate) },
    { label: 'Travel Allowance', value: moneyOrNone(offer.travelAllowance) },
    ...extraRates(offer),
    { label: 'Weekly Non-Taxable Lodging Stipend', value: money(offer.lodgingStipend) },
    { label: 'Weekly Non-Taxable M&IE Stipend', value: money(offer.mealStipend) },
  ];
}

/** More than 40 hours a week are overtime: then its rate counts. */
function extraRates(offer: OfferDetails): readonly OfferFact[] {
  const hours = offer.scheduledHrs_1;
  const onCall = { label: 'On Call Rate', value: moneyOrNone(offer.onCallRate) };
  if (hours == null) return [];
  if (hours <= 40) {
    return offer.displayOnCallPayMobileJob
      ? [onCall, { label: 'Call Back Rate', value: moneyOrNone(offer.callBackRate) }]
      : [];
  }
  if (!offer.displayGreaterThanFourtyPayRate) return [];
  return [
    { label: 'Overtime Rate', value: moneyOrNone(offer.greaterThanFourtyPayRate) },
    offer.displayOnCallPayMobileJob
      ? onCall
      : { label: 'Holiday Rate', value: moneyOrNone(offer.holidayPayRate) },
  ];
}

/** All that somebody agrees to with an offer. */
export function termsOf(offer: OfferDetails): string {
  const { clientName, city, stateCode, benefits } = offer;
  const position = positionFacts(offer, { isAcceptedBySigning: true });
  return JSON.stringify([
    ...[clientName, city, stateCode, groupTimeOff(offer.timeOff), benefits],
    ...[...position, ...payFacts(offer)].map(({ value }) => value),
  ]);
}

export function day(date: string | null | undefined): string {
  return formatDate(date, 'MM/DD/YYYY') ?? '';
}

const money = dollars.format;

function moneyOrNone(amount: Amount): string {
  return amount && amountOf(amount) !== 0 ? money(amount) : 'None';
}
