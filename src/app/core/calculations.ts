import {
  addDays,
  addYears,
  differenceInDays,
  differenceInYears,
  format,
  isBefore,
  isValid,
  parseISO,
} from 'date-fns';
import * as icons from './app-icons';
import { JobType, OfferingType } from './options';
import type { SelectOption } from './select-option';

/** Texts without a time, like "2026-01-05", are days of the device's own calendar. */
type DateInput = Date | string | number;
/** Years or days. */
type DateUnit = 'y' | 'd';

export function addDate(date: DateInput = new Date(), amount: number, unit: DateUnit): Date {
  return (unit === 'y' ? addYears : addDays)(toDate(date), amount);
}

export function subtractDate(date: DateInput = new Date(), amount: number, unit: DateUnit): Date {
  return addDate(date, -amount, unit);
}

/** Whole units from one date to the other, negative when the second is earlier. */
export function differenceInDates(from: DateInput, to: DateInput, unit: DateUnit = 'd'): number {
  return (unit === 'y' ? differenceInYears : differenceInDays)(toDate(to), toDate(from));
}

/** Whole days of the device's own calendar, negative when the day has passed. A time beside the day says nothing. */
export function daysUntil(day: string, today = new Date()): number {
  return differenceInDates(formatDate(today), getDate(day) ?? day);
}

/**
 * The date in a pattern like "MM/DD/YYYY HH:mm", "MMMM YYYY" or "MMM d, y"; null for a missing date or a
 * text that holds none.
 */
export function formatDate(date: Date, pattern?: string): string;
export function formatDate(date: DateInput | null | undefined, pattern?: string): string | null;
export function formatDate(
  date: DateInput | null | undefined,
  pattern = 'YYYY-MM-DD',
): string | null {
  if (date == null || date === '') return null;
  const day = toDate(date);
  // date-fns writes years and days in small letters; its capitals count weeks and days of the year.
  return isValid(day) ? format(day, pattern.replaceAll('Y', 'y').replaceAll('D', 'd')) : null;
}

/**
 * The day that a text begins with, "2026-12-01" or "12/01/2026", at midnight, or the given date itself. A time and a
 * zone behind the day say nothing.
 */
export function getDate(value: Date | string | null | undefined): Date | null {
  if (!value) return null;
  const date = typeof value === 'string' ? parseISO(isoDay(value)) : value;
  return isValid(date) ? date : null;
}

/** That day as "2026-12-01", to be compared with others; any other text as it begins. */
export function isoDay(text: string): string {
  const [, month = '', day = '', year] = /^(\d{1,2})\/(\d{1,2})\/(\d{4})/.exec(text) ?? [];
  return year ? `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}` : text.slice(0, 10);
}

export function hasDatePassed(date: DateInput, reference: DateInput): boolean {
  return isBefore(toDate(date), toDate(reference));
}

/** Some services write a day as its midnight in their own zone. As a moment it would lie on the day before. */
const MIDNIGHT = /T00:00(:00)?(\.0+)?(Z|[+-]\d\d:?\d\d)?$/;

function toDate(date: DateInput): Date {
  if (typeof date !== 'string') return new Date(date);
  const day = parseISO(date.replace(MIDNIGHT, ''));
  return isValid(day) ? day : new Date(date);
}

/** Null without a yearly amount, or for hours outside of what counts as full time. */
export function calculateHourlyEquivalent(
  hoursPerWeek: number | string,
  yearly: number | null | undefined,
): number | null {
  const hours = hoursPerYear(hoursPerWeek);
  return yearly && hours ? yearly / hours : null;
}

export function calculateSalaryEquivalent(
  hoursPerWeek: number | string,
  hourly: number,
): number | null {
  const hours = hoursPerYear(hoursPerWeek);
  return hours ? hourly * hours : null;
}

/** Weeks of 36 to 39 hours are paid as 36, those of 40 to 47 as 40. */
function hoursPerYear(hoursPerWeek: number | string): number | undefined {
  const hours = Math.trunc(Number.parseFloat(String(hoursPerWeek)));
  if (hours > 48) return undefined;
  const paid = [48, 40, 36].find((least) => hours >= least);
  return paid && paid * 52;
}

/** Of a compliance gauge; without a percentage nothing is asked for. */
export function getColorByPercentage(percentage: number | null | undefined): string {
  const share = percentage ?? 100;
  if (share <= 50) return '#FB0000';
  return share < 100 ? '#F05A28' : '#2DA645';
}

export function getBgColorByPercentage(percentage: number): string {
  if (percentage <= 50) return '#ffe6e6';
  return percentage < 100 ? '#feefea' : '#2DA645';
}

/** Physicians and advanced practice: their jobs have labels and types of their own, travel jobs excepted. */
export function isProvider(
  offering: SelectOption['value'] | null | undefined,
  jobType?: SelectOption['value'] | null,
): boolean {
  const providers: unknown[] = Object.values(OfferingType);
  return providers.includes(offering) && jobType !== JobType.Travel;
}

/** A job type as a tab or tile, which shows `altImg` while it is active. */
export interface JobTypeOption extends SelectOption {
  readonly isActive: boolean;
  readonly img?: string;
  readonly altImg?: string;
}

const jobTypeLooks: Readonly<Record<string, Partial<JobTypeOption>>> = {
  [JobType.Travel]: { img: icons.ICON_TRAVEL_OFF, altImg: icons.ICON_TRAVEL_ON },
  [JobType.Local]: { img: icons.ICON_LOCAL_OFF, altImg: icons.ICON_LOCAL_ON },
  [JobType.PerDiem]: {
    img: icons.ICON_PERDIEM_OFF,
    altImg: icons.ICON_PERDIEM_ON,
    label: 'Per Diem',
  },
  [JobType.Staff]: { img: icons.ICON_STAFF_OFF, altImg: icons.ICON_STAFF },
};

export function jobTypeIconMapper<T extends SelectOption>(
  jobTypes: readonly T[],
): (T & JobTypeOption)[] {
  return jobTypes.map((each) => ({ ...each, isActive: false, ...jobTypeLooks[each.value] }));
}

interface ShiftIcon {
  readonly icon: string;
  /** Style class. */
  readonly class: string;
}

const shiftIcons: Readonly<Record<string, ShiftIcon>> = {
  Days: { icon: icons.ICON_SUN, class: 'sun-icon' },
  Mids: { icon: icons.ICON_MIDS_SHIFT, class: 'mids-shift-icon' },
  Nights: { icon: icons.ICON_MOON, class: 'night-icon' },
  Weekends: { icon: icons.ICON_WEEKEND, class: 'weekend-icon' },
};

export function getShiftIconDetails(shift: string): ShiftIcon {
  return shiftIcons[shift] ?? { icon: icons.ICON_PREFERENCE, class: 'custom-icon' };
}

export function truncatedText(text: string, length: number): string {
  return text.length > length ? `${text.slice(0, length)}...` : text;
}
