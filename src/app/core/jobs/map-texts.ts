/*
 * Puts the pay, role and place of a map record into short texts. Pay comes as a label with its
 * lines: for shifts it is built here from the rates, for jobs it is taken from the shared pay
 * rules in their "map" variant and then evened out.
 */
import { dollars } from '../money';
import { payLines, payTitle } from './job-pay-lines';
import { placeLine, roleWithType } from './job-texts';
import type { MapRecord } from './map-record';

interface PayText {
  readonly label: string;
  /** As "$45.00/HR". */
  readonly lines: readonly string[];
}

/**
 * A maximum without a minimum tells nothing, and then the label stays empty too.
 */
export function shiftPay(shift: MapRecord, isApplication: boolean): PayText {
  const { estimatedPay, minRate, maxRate } = shift;
  const lines: string[] = [];
  if (isApplication && estimatedPay) {
    lines.push(`${estimatedPay}/HR`);
  } else if (minRate) {
    // Rates of 45 and 60 read "$45.00 - $60.00/HR"; 45 and 45 read "$45.00/HR".
    const upTo = maxRate && maxRate !== minRate ? ` - ${dollars.format(maxRate)}` : '';
    lines.push(`${dollars.format(minRate)}${upTo}/HR`);
  }
  return { label: lines.length > 0 ? 'Estimated Pay' : '', lines };
}

/** The pay as cards tell it, in fewer lines. */
export function jobPay(job: MapRecord): PayText {
  // Some units come with a leading space, as " /HR", which is cut off here.
  const lines = payLines(job, 'map').map(({ amount, unit }) => amount + unit.trim());
  const title = payTitle(job);
  if (lines.length > 0) return { label: title === 'Up to' ? 'Up To' : title, lines };
  // A permanent job may have a title such as "Up To" from an hourly figure that the map leaves
  // out; without lines that title would announce nothing, so it is replaced.
  const isNegotiable = job.jobType === 'Permanent' || title === 'Pay Negotiable';
  return { label: isNegotiable ? 'Pay Negotiable' : '', lines };
}

/** Shifts are all of one type. */
export function roleText(record: MapRecord, isShift: boolean): string {
  if (!isShift) return roleWithType(record);
  return [record.profession, record.specialty].filter(Boolean).join(', ');
}

/** A map has room for the state's whole name. */
export function placeText({ city, state }: MapRecord): string {
  // placeLine just joins its two parts, so the full name can pass as the code.
  return placeLine({ city, stateCode: state });
}
