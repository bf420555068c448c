import { formatDate, isProvider } from '../calculations';
import { JobType, OfferingType, SortField } from '../options';
import type { SelectOption } from '../select-option';
import type {
  CandidateJobPreferenceDTO,
  HospitalSize,
  JobPreferenceRecord,
  JobPreferenceSaveRequest,
  JobSearchRequest,
  OptionList,
  ShiftSchedulerCriteria,
} from './job-preference';

type PreferenceTexts = Pick<JobPreferenceSaveRequest, 'searchRequest' | 'schedulerJson'>;
type Completed<T> = T & { schedulerJson: string };

/** A preference without any choice. */
export function getPreferanceDTO(): JobPreferenceRecord {
  return {
    offerings: [],
    professions: [],
    specialties: [],
    orgStates: [],
    jobTypes: [],
    shifts: [],
    scheduledHours: [],
    contractLength: [],
    hospitalSize: null,
    traumaLevel: [],
    charting: [],
    jobStartDate: null,
    weeklyPay: null,
    relocation: null,
    signOn: null,
    cityName: null,
    zipCodeDataId: null,
    firstTimeTraveler: false,
    settings: [],
    shiftTypes: [],
    clients: [],
    radiusPref: null,
    statesList: null,
    addressData: null,
  };
}

/**
 * Completes a request, and returns it: `schedulerJson` gets the ids of the choices in `searchRequest`, where
 * several job types are reduced to the one that searches go by.
 */
export function setSchedulerJsonInRequest<T extends PreferenceTexts>(
  request: T,
  { alertForm = false } = {},
): Completed<T> {
  let record = parsePreference(request.searchRequest);
  if (record.jobTypes && record.jobTypes.length > 1) {
    record = { ...record, jobTypes: leadingJobType(record) };
    request.searchRequest = JSON.stringify(record);
  }
  const ids = toIds(record);
  const schedulerJson = JSON.stringify(alertForm ? withAlertNames(ids) : ids);
  return Object.assign(request, { schedulerJson });
}

/** The same for a per-diem filter. */
export function setSchedulerJsonInRequestForShift<T extends PreferenceTexts>(
  request: T,
): Completed<T> {
  const filter = parsePreference(request.searchRequest);
  const isEmpty = Object.keys(filter).length === 0;
  const schedulerJson = JSON.stringify(isEmpty ? {} : toShiftCriteria(filter));
  return Object.assign(request, { schedulerJson });
}

/** The criteria of a search; without a record only the page and the order. */
export function getLocalJobPreferences(
  start = 0,
  maxRowsToFetch = 0,
  record?: JobPreferenceRecord | null,
): JobSearchRequest {
  const sortingDto = { start, maxRowsToFetch, sortField: SortField.HighestPay, sortOrder: 1 };
  if (!record) return { sortingDto };
  const lists = idLists(record);
  const onlyStaff = lists.jobTypeIds.length === 1 && lists.jobTypeIds[0] === JobType.Staff;
  return {
    ...lists,
    jobStartDate: formatDate(record.jobStartDate),
    weeklyPay: onlyStaff ? null : record.weeklyPay,
    relocation: record.relocation,
    signOn: record.signOn,
    cityName: record.cityName,
    firstTimeTraveler: record.firstTimeTraveler,
    clientNames: record.clientNames ?? [],
    sortingDto,
  };
}

/**
 * Per-diem work is counted elsewhere: a preference for it, or for no job type, counts travel jobs. `fresh`
 * then also forgets the saved criteria and counts for all nurses.
 */
export function countablePreference(
  preference: JobPreferenceRecord,
  fresh = false,
): JobPreferenceRecord {
  const [jobType] = preference.jobTypes ?? [];
  if (jobType && jobType.value !== JobType.PerDiem) return preference;
  const nursing = { ...getPreferanceDTO(), offerings: [{ value: 'NURSING', label: 'Nursing' }] };
  const travel = { value: JobType.Travel, label: 'Travel' };
  return { ...(fresh ? nursing : preference), jobTypes: [travel] };
}

/** What can still be chosen. */
export interface OfferedChoices {
  readonly professions?: OptionList;
  readonly specialties?: OptionList;
}

/** Drops choices that are no longer offered, and the specialties of dropped professions. */
export function compateCandidatePrefWithMasterData(
  masterData: OfferedChoices,
  record: JobPreferenceRecord,
): { selectedPreferences: JobPreferenceRecord; removedAnyPref: boolean } {
  if (!masterData.professions?.length) {
    return { selectedPreferences: record, removedAnyPref: false };
  }
  const { professions, specialties } = keepOffered(record, masterData);
  const dropped = (record.professions ?? []).filter((each) => !professions.includes(each));
  const droppedIds = new Set(dropped.map((each) => Number(each.value)));
  const kept = specialties.filter((each) => !droppedIds.has(Number(each.professionId)));
  const removedAnyPref = dropped.length > 0 || kept.length < (record.specialties ?? []).length;
  return {
    selectedPreferences: removedAnyPref ? { ...record, professions, specialties: kept } : record,
    removedAnyPref,
  };
}

/** The record with only those professions and specialties that are offered. */
export function keepOffered(record: JobPreferenceRecord, offered: OfferedChoices) {
  return {
    ...record,
    professions: sameValues(record.professions, offered.professions),
    specialties: sameValues(record.specialties, offered.specialties),
  };
}

/** Reads a stored preference, with the job type labels that its career uses. */
export function readPreference(
  { searchRequest }: PreferenceTexts,
  offerings: OptionList = [],
): JobPreferenceRecord {
  const record = parsePreference(searchRequest);
  if (Object.keys(record).length === 0) return getPreferanceDTO();
  const [first, ...others] = record.offerings ?? [];
  const local = isProvider(first?.value) ? 'Locums' : 'Local';
  const labels = new Map<unknown, string>([
    [JobType.Staff, 'Staff'],
    [JobType.Local, local],
  ]);
  const jobTypes = record.jobTypes ?? [];
  const physician =
    first?.value === OfferingType.OFFERING_PHYSICIAN
      ? offerings?.find((each) => each.value === first.value)
      : undefined;
  return {
    ...record,
    ...(first && physician && { offerings: [{ ...first, label: physician.label }, ...others] }),
    jobTypes: jobTypes.map((each) => ({ ...each, label: labels.get(each.value) ?? each.label })),
  };
}

/** Nursing choices are checked against what is offered today. */
export function isNursingPreference({ schedulerJson }: PreferenceTexts): boolean {
  const { offeringIds } = parse<CandidateJobPreferenceDTO>(schedulerJson);
  return offeringIds?.includes('NURSING') ?? false;
}

const optionLists: ReadonlySet<string> = new Set<keyof JobPreferenceRecord>([
  'offerings',
  'professions',
  'specialties',
  'orgStates',
  'jobTypes',
  'shifts',
  'scheduledHours',
  'contractLength',
  'hospitalSize',
  'traumaLevel',
  'charting',
  'settings',
  'shiftTypes',
  'clients',
]);

const days: ReadonlySet<string> = new Set<keyof JobPreferenceRecord>(['jobStartDate', 'shiftDate']);

/**
 * The one reader of every stored preference. Some are older than this app: they hold the text "null", or
 * other texts, in place of a list, or nothing that can be read. A day that has passed would find nothing any more.
 */
export function parsePreference(text: string | null | undefined): JobPreferenceRecord {
  const entries = Object.entries(parse<Record<string, unknown>>(text));
  return Object.fromEntries(
    entries.map(([name, value]) => {
      const isUnusable =
        value === 'null' ||
        (optionLists.has(name) && !Array.isArray(value)) ||
        (days.has(name) && (formatDate(value as string | null) ?? '') < formatDate(new Date()));
      return [name, isUnusable ? null : value];
    }),
  );
}

/** Nothing, where the text is no record. */
function parse<T>(text: string | null | undefined): Partial<T> {
  try {
    const record = JSON.parse(text || 'null') as Partial<T> | null;
    return typeof record === 'object' ? (record ?? {}) : {};
  } catch {
    return {};
  }
}

const jobTypeOrder: readonly unknown[] = [
  JobType.Travel,
  JobType.PerDiem,
  JobType.Local,
  JobType.Staff,
];

/** Providers search staff jobs when they chose several types, all others the first in order. */
function leadingJobType({ offerings, jobTypes }: JobPreferenceRecord): readonly SelectOption[] {
  const chosen = jobTypes ?? [];
  if (isProvider(offerings?.[0]?.value)) {
    return chosen.filter((each) => each.value === JobType.Staff);
  }
  const leading = jobTypeOrder.find((type) => chosen.some((each) => each.value === type));
  return chosen.filter((each) => each.value === leading).slice(0, 1);
}

function toIds(record: JobPreferenceRecord): CandidateJobPreferenceDTO {
  const lists = idLists(record);
  const startDate = formatDate(record.jobStartDate || record.shiftDate);
  const radius = record.radius ? Number.parseFloat(String(record.radius)) : null;
  return {
    ...lists,
    jobStartDate: startDate,
    weeklyPay: lists.jobTypeIds.length > 0 ? record.weeklyPay : null,
    relocation: record.relocation,
    signOn: record.signOn,
    cityName: record.radius ? null : record.cityName,
    radius,
    zipCodeDataId: record.zipCodeDataId,
    firstTimeTraveler: record.firstTimeTraveler,
    clientNames: record.clientNames,
    prnPreference: record.prnPreference,
    ...(record.prnPreference && { shiftDate: startDate }),
  };
}

function withAlertNames(ids: CandidateJobPreferenceDTO): CandidateJobPreferenceDTO {
  return {
    ...ids,
    scheduledHours: ids.scheduledHoursIds,
    jobDuration: ids.contractLengthIds,
    startDate: ids.jobStartDate,
    distanceZipcode: ids.radius,
  };
}

/** What a per-diem filter searches by. */
export function toShiftCriteria(filter: JobPreferenceRecord): ShiftSchedulerCriteria {
  return {
    offeringIds: values(filter.offerings),
    professionIds: values(filter.professions),
    specialtyIds: values(filter.specialties),
    orgStateIds: values(filter.orgStates),
    shiftIds: values(filter.shifts),
    shiftDate: formatDate(filter.shiftDate),
    chartingIds: values(filter.charting),
    radius: filter.radius,
    zipCodeDataId: filter.zipCodeDataId,
    clientNames: filter.clientNames,
    cityName: filter.radius ? null : filter.cityName,
  };
}

/** The values of every list of choices, under the names that searches use. */
export function idLists(record: JobPreferenceRecord) {
  return {
    offeringIds: values(record.offerings),
    professionIds: values(record.professions),
    specialtyIds: values(record.specialties),
    orgStateIds: values(record.orgStates),
    jobTypeIds: values(record.jobTypes),
    shiftIds: values(record.shifts),
    shiftTypeIds: values(record.shiftTypes),
    contractLengthIds: values(record.contractLength),
    scheduledHoursIds: values(record.scheduledHours),
    hospitalSize: hospitalSize(record.hospitalSize),
    traumaLevelIds: values(record.traumaLevel),
    chartingIds: values(record.charting),
    settingIds: values(record.settings),
  };
}

function values(options: OptionList | undefined): SelectOption['value'][] {
  return (options ?? []).map((each) => each.value);
}

function hospitalSize(bands: OptionList | undefined): HospitalSize {
  const band = bands?.[0];
  if (!band) return [];
  const [smallest = '', largest = ''] = String(band.value).split(',');
  const beds = (text: string) => (/^\d+$/.test(text.trim()) ? Number(text) : null);
  return [beds(smallest), beds(largest)];
}

function sameValues(chosen: OptionList | undefined, offered: OptionList | undefined) {
  const known = new Set(values(offered).map(String));
  return (chosen ?? []).filter((each) => known.has(String(each.value)));
}
