import { inject, type Signal } from '@angular/core';
import {
  disabled,
  type FieldContext,
  hidden,
  type SchemaPath,
  type SchemaPathTree,
} from '@angular/forms/signals';
import { differenceInDates, getDate } from '@app/core/calculations';
import { isAnswered, requireAnswer } from '@app/core/forms/form-rules';
import { beginWithCapital } from '@app/core/forms/spelling';
import type { CityZipRow } from '@app/core/profile/place-rules';
import {
  type ProfileFieldRule,
  setProfileFormPermissions,
} from '@app/core/profile/profile-form-permissions';
import type { SelectOption } from '@app/core/select-option';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { isFromAbroad } from '@app/ui/text-field/mask';
import type { EmploymentHistoryRecord } from '../../resume-builder/resume-records';
import { toDay } from '../../typed-values';
import type { ReferenceRecord, ReferenceSaveForm } from '../reference-records';

/** The source of a reference that comes from none of the candidate's employments. */
export const PROFESSIONAL_REFERENCE = 'PROFESSIONAL_REF_DEFAULT';

type Name =
  | 'firstName'
  | 'lastName'
  | 'facilityName'
  | 'title'
  | 'referenceEmail'
  | 'referencePhone'
  | 'referenceDescription'
  | 'candidateSSN'
  | 'facilityPhoneNumber'
  | 'facilityFaxNumber'
  | 'primaryUnit'
  | 'nursePatientRatio'
  | 'unitsFloatedTo'
  | 'cellPhone'
  | 'workPhone'
  | 'address'
  | 'city'
  | 'cityText'
  | 'zipcode'
  | 'zipcodeText'
  | 'fromDate'
  | 'toDate';

/** What the form holds: the record's fields, and the place by its names. */
export interface ReferenceAnswers extends Readonly<Record<Name, string | null>> {
  /** The id of an employment, else this. */
  readonly source: number | string | null;
  readonly referenceTitleId: number | null;
  readonly contactTime: number | string | null;
  readonly countryId: number | null;
  readonly stateId: number | null;
  readonly zipCodeId: number | null;
  readonly workedAsCharge: boolean;
  readonly presentlyEmployed: boolean;
  readonly canWeContact: boolean | null;
  readonly document: File | null;
}

/** Where the reference is to be found; the record itself holds no zip, only its id. */
export interface ReferencePlace {
  readonly countryId: number | null;
  readonly city?: string | null;
  readonly zipcode?: string | null;
}

export function toAnswers(
  record: ReferenceRecord | undefined,
  { countryId, city = record?.city ?? null, zipcode = null }: ReferencePlace,
): ReferenceAnswers {
  const { employmentHistoryId, ...known } = record ?? {};
  return {
    source: record ? (employmentHistoryId ?? PROFESSIONAL_REFERENCE) : null,
    firstName: known.firstName ?? null,
    lastName: known.lastName ?? null,
    facilityName: known.facilityName ?? null,
    title: known.title ?? null,
    referenceTitleId: known.referenceTitleId ?? null,
    referenceEmail: known.referenceEmail ?? null,
    referencePhone: known.referencePhone ?? null,
    contactTime: known.contactTime ?? null,
    referenceDescription: known.referenceDescription ?? null,
    candidateSSN: known.candidateSSN ?? null,
    facilityPhoneNumber: known.facilityPhoneNumber ?? null,
    facilityFaxNumber: known.facilityFaxNumber ?? null,
    primaryUnit: known.primaryUnit ?? null,
    nursePatientRatio: known.nursePatientRatio ?? null,
    unitsFloatedTo: known.unitsFloatedTo ?? null,
    workedAsCharge: isYes(known.workedAsCharge),
    cellPhone: known.cellPhone ?? null,
    workPhone: known.workPhone ?? null,
    address: known.address ?? null,
    countryId,
    stateId: known.stateId ?? null,
    city,
    cityText: city,
    zipcode,
    zipcodeText: zipcode,
    zipCodeId: known.zipCodeId ?? null,
    fromDate: known.fromDate ?? null,
    toDate: (!isYes(known.presentlyEmployed) && known.toDate) || null,
    presentlyEmployed: isYes(known.presentlyEmployed),
    canWeContact: known.canWeContact == null ? null : isYes(known.canWeContact),
    document: null,
  };
}

/** What an employment tells of the manager there; what it doesn't know is emptied. */
export function fromEmployment(
  employment: EmploymentHistoryRecord,
  place: Pick<ReferenceAnswers, 'countryId' | 'stateId'> & { readonly row?: Partial<CityZipRow> },
): Partial<ReferenceAnswers> {
  const isCurrent = isYes(employment.presentlyEmployed);
  const { city = employment.cityName ?? null, zip = null, zipcodeDataId = null } = place.row ?? {};
  return {
    firstName: employment.managerFirstName ?? null,
    lastName: employment.managerLastName ?? null,
    facilityName: employment.hospitalName ?? null,
    title: employment.title ?? null,
    referencePhone: employment.managerPhone ?? null,
    presentlyEmployed: isCurrent,
    fromDate: toDay(employment.employedFromDate),
    toDate: isCurrent ? null : toDay(employment.employedToDate),
    primaryUnit: employment.specialtyNames ?? null,
    unitsFloatedTo: employment.unitFloatedNames ?? null,
    workedAsCharge: isYes(employment.workedAsCharge),
    countryId: place.countryId,
    stateId: place.stateId,
    city,
    cityText: city,
    zipcode: zip,
    zipcodeText: zip,
    zipCodeId: zipcodeDataId,
  };
}

/** Of the pairs that a city has, the one without a certain zip stands for all of it. */
export function rowOfCity(
  city: string | null | undefined,
  rows: readonly CityZipRow[],
): CityZipRow | undefined {
  const ofCity = rows.filter((each) => each.city === city);
  return ofCity.find(({ zip }) => zip === 'Unknown') ?? ofCity[0];
}

/** Of an employer abroad, whose country was typed; none where the agency has no such country. */
export function countryNamed(
  name: string | null | undefined,
  countries: readonly SelectOption[],
): number | null {
  const wanted = name?.trim().toLowerCase();
  const country = countries.find(({ label }) => label.toLowerCase() === wanted);
  return country ? Number(country.value) : null;
}

interface SaveFacts {
  /** The agency has the place typed, as a text of its own. */
  readonly typed: { readonly city: boolean; readonly zip: boolean };
  readonly isNew: boolean;
  /** The file that the platform holds and that is to stay. */
  readonly storedDocument: string | null;
}

export function toSaveForm(answers: ReferenceAnswers, facts: SaveFacts): ReferenceSaveForm {
  const { source, document, presentlyEmployed, workedAsCharge, zipcode, ...fields } = answers;
  const isCurrent = presentlyEmployed && !answers.toDate;
  const { typed } = facts;
  const isUnchanged = answers.cityText === answers.city && answers.zipcodeText === zipcode;
  if (source === null) throw new Error('The form is still empty.');
  return {
    ...fields,
    firstName: beginWithCapital(answers.firstName ?? ''),
    lastName: beginWithCapital(answers.lastName ?? ''),
    city: typed.city ? answers.cityText : null,
    cityText: typed.city ? answers.cityText : answers.city,
    zipcodeText: typed.zip ? answers.zipcodeText : zipcode,
    // A typed place has no id; but one whose zip couldn't be looked up has nothing else.
    zipCodeId:
      (typed.city || typed.zip) && !(isUnchanged && zipcode === null) ? null : answers.zipCodeId,
    fromDate: toDay(answers.fromDate),
    toDate: toDay(answers.toDate),
    ...(isCurrent && { presentlyEmployed }),
    ...(workedAsCharge && { workedAsCharge }),
    ...(document && { document }),
    deleteDocument: !facts.isNew && !document && !facts.storedDocument,
  };
}

/** Agencies may want references of the last twelve months. */
export function isOlderThanYear(toDate: string | null | undefined, today: Date): boolean {
  const day = getDate(toDate);
  return day !== null && differenceInDates(day, today, 'y') >= 1;
}

export const FAX_MASK = '(999) 999-9999 a99999';

/** Ten digits, and whatever follows them as an extension, "5125550199 x12"; a number from abroad as it is typed. */
export function faxNumber(text: string): string {
  if (isFromAbroad(text, FAX_MASK)) return text;
  const digits = text.replace(/\D/g, '').replace(/^1(?=\d{10})/, '');
  if (digits.length <= 10) return digits;
  return `${digits.slice(0, 10)} x${digits.slice(10)}`;
}

/** Some records hold it as text. */
const isYes = (answer: unknown) => String(answer) === 'true';

const section = 'REFERENCE';

/** The fields by what the agency's keys for them end in. */
const keys = {
  facilityName: 'FHN',
  title: 'TITLE',
  referenceTitleId: 'TITLE_DROP',
  referenceEmail: 'EMAIL',
  referencePhone: 'PN',
  contactTime: 'BTTC',
  referenceDescription: 'PRSN',
  candidateSSN: 'SSN',
  facilityPhoneNumber: 'FPN',
  facilityFaxNumber: 'FFN',
  primaryUnit: 'UNIT',
  nursePatientRatio: 'NURSE_PATIENT_RATIO',
  unitsFloatedTo: 'FLOAT_UNIT',
  workedAsCharge: 'WORK_AS_CHARGE',
  cellPhone: 'CELL_PHONE',
  workPhone: 'WORK_PHONE',
  countryId: 'COUNTRY',
  address: 'ADDRS',
  stateId: 'STATE',
  city: 'CITY',
  cityText: 'CITY_TEXT',
  zipcodeText: 'ZIP_TEXT',
  fromDate: 'FRMDT',
  toDate: 'TODT',
  presentlyEmployed: 'CRREMP',
  canWeContact: 'CWCNT',
} as const satisfies Partial<Record<keyof ReferenceAnswers, string>>;

const patterns: Partial<
  Record<keyof typeof keys, Pick<ProfileFieldRule, 'pattern' | 'patternMessage'>>
> = {
  referenceEmail: {
    pattern: /^[A-Z0-9a-z._%+-]+@[A-Za-z0-9.-]+\.[A-Za-z]{2,64}$/,
    patternMessage: 'Please enter an email address like name@hospital.org.',
  },
  facilityFaxNumber: {
    pattern: /^\+|^[(][2-9]{1}\d{2}[)]\s\d{3}-\d{4}|\s\d{5}$/,
    patternMessage: 'Please enter ten digits; the area code begins with 2 to 9.',
  },
};

/** Where the agency has the place typed instead of looked up. */
export function typedPlaces() {
  const permissions = inject(PermissionsService);
  return () => ({
    city: permissions.hasOrganizationProfilePermission(section, 'REF_VIEW_CITY_TEXT'),
    zip: permissions.hasOrganizationProfilePermission(section, 'REF_VIEW_ZIP_TEXT'),
  });
}

/** Which fields are shown and needed; a new reference begins with where it comes from. */
export function referenceRules(
  path: SchemaPathTree<ReferenceAnswers>,
  storedDocument: Signal<string | null>,
): void {
  requireAnswer(path.source);
  requireAnswer(path.firstName);
  requireAnswer(path.lastName);
  for (const [name, key] of Object.entries(keys) as [keyof typeof keys, 'FHN'][]) {
    const isNeeded = ({ valueOf }: FieldContext<unknown>) =>
      name !== 'toDate' || !valueOf(path.presentlyEmployed);
    setProfileFormPermissions<unknown>(path[name], (field) => ({
      section,
      viewKey: `REF_VIEW_${key}`,
      ...(isNeeded(field) && { requiredKey: `REF_REQ_${key}` }),
      ...patterns[name],
    }));
  }
  // One fact, one field.
  const isTyped = typedPlaces();
  hidden(path.city, { when: () => isTyped().city });
  hidden(path.zipcode, { when: () => isTyped().zip });
  setProfileFormPermissions(path.zipcode, ({ valueOf }) => ({
    section,
    viewKey: 'REF_VIEW_ZIP',
    // A stored place is known by its id, also when its zip can't be looked up.
    ...(valueOf(path.zipCodeId) === null && { requiredKey: 'REF_REQ_ZIP' }),
  }));
  // Another city, abroad, has its zips below it.
  requireAnswer(path.zipcode, {
    when: ({ valueOf, stateOf }) => stateOf(path.city).dirty() && isAnswered(valueOf(path.city)),
  });
  // Where the agency doesn't ask who is a current employer, a last day is what ends it.
  disabled(path.toDate, {
    when: ({ stateOf, valueOf }) =>
      valueOf(path.presentlyEmployed) && !stateOf(path.presentlyEmployed).hidden(),
  });
  setProfileFormPermissions(path.document, () => ({
    section,
    viewKey: 'REF_VIEW_FILE',
    ...(storedDocument() === null && { requiredKey: 'REF_REQ_FILE' }),
  }));

  const others = ['firstName', 'lastName', 'zipcode', 'document', ...Object.keys(keys)];
  for (const name of others as (keyof ReferenceAnswers)[]) {
    disabled(path[name] as SchemaPath<unknown>, {
      when: ({ valueOf }) => valueOf(path.source) === null && 'Choose a source first',
    });
  }
}
