import { formatDate, isProvider } from '@app/core/calculations';
import type { JobPreferenceRecord } from '@app/core/preference/job-preference';
import { JobType } from '@app/core/options';
import type { SelectOption } from '@app/core/select-option';
import { ConditionalLabelChangePipe } from '@app/ui/pipes/conditional-label-change.pipe';
import { checkPrefDetails, preferencesFields } from '../job-texts';

/** A preference with the fields that the filter screens add to it. */
export interface SearchPreference extends JobPreferenceRecord {
  /** "city" or "zip": how the place was chosen. */
  readonly selectedType?: string | null;
  readonly radiusInMiles?: number | string | null;
  readonly selectedOffering?: SelectOption['value'] | null;
}

export type Criterion = keyof JobPreferenceRecord;

/** A criterion in force, as the row above the list shows it. */
export interface CriterionChip {
  readonly key: Criterion;
  /** "Specialty", in the words of the career. */
  readonly label: string;
  /** "Specialty (2)" */
  readonly text: string;
  /** A search always has a career. */
  readonly canClear: boolean;
}

// The tabs show the job type; the place belongs to the chips of the radius and the states.
const withoutChip: readonly string[] = ['jobTypes', 'addressData', 'radius'];
const plainChips: readonly string[] = ['relocation', 'signOn', 'firstTimeTraveler'];
const labels = new ConditionalLabelChangePipe();

/** In the order of the record's own fields. */
export function chipsOf(record: SearchPreference): readonly CriterionChip[] {
  return (Object.entries(record) as [Criterion, unknown][])
    .filter(
      ([key, value]) =>
        preferencesFields[key] && !withoutChip.includes(key) && checkPrefDetails(value),
    )
    .map(([key, value]) => {
      const label = labelOf(key, record);
      return { key, label, text: chipText(key, label, value), canClear: key !== 'offerings' };
    });
}

function labelOf(key: Criterion, record: SearchPreference): string {
  return labels.transform(preferencesFields[key] ?? '', record.offerings?.[0]?.label);
}

function chipText(key: Criterion, label: string, value: unknown): string {
  if (key === 'weeklyPay') return `$${value as number}+`;
  if (key === 'jobStartDate') return formatDate(value as string, 'MM/DD/YY') ?? label;
  if (plainChips.includes(key)) return label;
  return `${label} (${(value as readonly unknown[]).length})`;
}

export const anywhere = {
  cityName: null,
  zipCodeDataId: null,
  radius: null,
  radiusPref: null,
  radiusInMiles: null,
  selectedType: null,
  addressData: [],
} satisfies SearchPreference;

/** The record without one criterion, and without what only stood there because of it. */
export function withoutCriterion(record: SearchPreference, key: Criterion): SearchPreference {
  switch (key) {
    case 'orgStates':
      return { ...record, ...anywhere, orgStates: [] };
    case 'radiusPref':
      return { ...record, ...anywhere };
    case 'professions':
      return { ...record, professions: [], specialties: [] };
    case 'clients':
      return { ...record, clients: [], clientNames: [] };
    default:
      return { ...record, [key]: emptyLike(record[key]) };
  }
}

function emptyLike(value: unknown): false | 0 | null {
  if (typeof value === 'boolean') return false;
  return typeof value === 'number' ? 0 : null;
}

/** Another career has other lists: of the old criteria only the career itself and the facilities stay. */
export function forNewCareer(record: SearchPreference): SearchPreference {
  return {
    ...record,
    ...anywhere,
    selectedOffering: record.offerings?.[0]?.value ?? null,
    settings: [],
    professions: [],
    specialties: [],
    traumaLevel: [],
    jobTypes: [],
    shifts: [],
    shiftTypes: [],
    scheduledHours: [],
    orgStates: [],
    contractLength: [],
    charting: [],
    weeklyPay: 0,
    relocation: false,
    signOn: false,
    firstTimeTraveler: false,
    jobStartDate: null,
    hospitalSize: null,
  };
}

/** The job type that a career is mostly searched for. */
export function usualJobType(record: JobPreferenceRecord): JobType {
  const career = record.offerings?.[0]?.value;
  return isProvider(career) || career === 'NONCLINICAL' ? JobType.Staff : JobType.Travel;
}

/** Non-clinical careers have staff jobs only. */
export function hasJobsOf(record: JobPreferenceRecord, jobType: JobType): boolean {
  return record.offerings?.[0]?.value !== 'NONCLINICAL' || jobType === JobType.Staff;
}
