import { formatDate, isProvider, truncatedText } from '@app/core/calculations';
import { JobType } from '@app/core/options';
import type { JobPreferenceRecord } from '@app/core/preference/job-preference';
import { type CityZipOption, type SelectOption, ticked } from '@app/core/select-option';
import {
  checkPrefDetails,
  type Criterion,
  type CriterionChip,
  type JobKind,
  preferencesFields,
  type SearchPreference,
} from '@app/search/criteria-rules';
import { optionsUnder } from '@app/ui/multi-select/multi-select-rules';

/** Which criteria jobs of this kind have, beside those that all have. */
export function criteriaOf(kind: JobKind) {
  const isContract = kind === 'any' || kind === 'contract';
  return {
    firstTimeTraveler: isContract,
    jobStartDate: isContract || kind === 'staff' || kind === 'perDiem',
    contractLength: isContract,
    scheduledHours: isContract || kind === 'staff',
    weeklyPay: isContract || kind === 'locums',
    bonus: kind === 'staff',
  };
}

/** These stand above the advanced filters, in full. */
const mainCriteria: readonly string[] = [
  'offerings',
  'professions',
  'specialties',
  'jobTypes',
  'shiftTypes',
];

/** The advanced criteria in force, in the order of the record's own fields. */
export function summaryOf(record: SearchPreference): readonly CriterionChip[] {
  return (Object.entries(record) as [Criterion, unknown][]).flatMap(([key, value]) => {
    const label = preferencesFields[key];
    if (!label || mainCriteria.includes(key) || !checkPrefDetails(value)) return [];
    const text = summaryText(key, label, value);
    return { key, label: key === 'radius' ? 'Distance' : label, text, canClear: true };
  });
}

function summaryText(key: Criterion, label: string, value: unknown): string {
  switch (key) {
    case 'jobStartDate':
      return formatDate(value as string, 'MM/dd/yy') ?? label;
    case 'weeklyPay':
      return `$${String(value)}+`;
    case 'radius':
      return `${String(value)} Miles`;
    case 'addressData':
      return (value as readonly CityZipOption[])[0]?.city ?? label;
  }
  if (typeof value === 'boolean') return label;
  const options = value as readonly SelectOption[];
  if (options.length > 1) return `${label} (${options.length})`;
  const name = options[0]?.label ?? label;
  return key === 'clients' ? truncatedText(name, 25) : name;
}

/** Choices that are still offered, under their names of today. A list that isn't there says nothing. */
export function asOffered(record: SearchPreference, lists: object): SearchPreference {
  const entries = Object.entries(record).map(([key, value]: [string, unknown]) => {
    const offered = optionsUnder(lists, key);
    if (!Array.isArray(value) || offered.length === 0) return [key, value];
    const chosen = new Set((value as readonly SelectOption[]).map((each) => String(each.value)));
    return [key, ticked(offered.filter((each) => chosen.has(String(each.value))))];
  });
  return Object.fromEntries(entries) as SearchPreference;
}

/** What needs no choice: a career's only type of job, and for providers the one that they do, else staff jobs. */
export function withOnlyJobType(
  record: SearchPreference,
  offered: readonly SelectOption[],
  own: readonly string[] = [],
): SearchPreference {
  if (offered.length === 1) return { ...record, jobTypes: ticked(offered) };
  if (record.jobTypes?.length || !isProvider(record.offerings?.[0]?.value)) return record;
  const usual = offered.find(({ value }) => own.includes(String(value)))?.value ?? JobType.Staff;
  return { ...record, jobTypes: ticked(offered.filter(({ value }) => value === usual)) };
}

/** A search is either for facilities or for states. */
export function excludesItself({ clients, orgStates }: JobPreferenceRecord): boolean {
  return !!clients?.length && !!orgStates?.length;
}

/**
 * Whether a search differs from that of a saved alert. A missing list is an empty one; of other criteria, what
 * only one of them has doesn't count.
 */
export function differs(record: SearchPreference, alert: SearchPreference): boolean {
  const ours = record as Readonly<Record<string, unknown>>;
  const theirs = alert as Readonly<Record<string, unknown>>;
  return Object.keys({ ...ours, ...theirs }).some((key) => !isSame(ours[key], theirs[key]));
}

function isSame(value: unknown, other: unknown): boolean {
  if (Array.isArray(value) || Array.isArray(other)) {
    const [one, two] = [value, other].map((list) => ((list ?? []) as unknown[]).map(identity));
    return String(one?.sort()) === String(two?.sort());
  }
  return !value || !other || identity(value) === identity(other);
}

/** Options are known by their value, places by their id. */
function identity(entry: unknown): string {
  if (typeof entry === 'string') return entry;
  const { value, zipcodeDataId } = Object(entry) as Partial<SelectOption & CityZipOption>;
  return String(value ?? zipcodeDataId ?? JSON.stringify(entry));
}
