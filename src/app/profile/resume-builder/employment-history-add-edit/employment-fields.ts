import type { ProfileMasterData } from '@app/core/profile/profile-master-data';
import type { EmploymentHistoryRecord, EmploymentHistoryType } from '../resume-records';
import type { EmploymentKey } from './employment-kinds';

/** What the answer of each widget is, and none. */
export const NO_ANSWER = {
  text: null as string | null,
  /** Text of several lines. */
  lines: null as string | null,
  digits: null as number | string | null,
  day: null as string | null,
  choice: null as number | string | null,
  choices: null as readonly (number | string)[] | null,
  tick: false,
};

type ChoiceList =
  | 'units'
  | Extract<
      keyof ProfileMasterData,
      | 'computerCharting'
      | 'gapReasons'
      | 'nicuLevels'
      | 'pediatricLevels'
      | 'positionTypes'
      | 'professions'
      | 'traumaLevels'
    >;
type Widget = keyof typeof NO_ANSWER;
type Name = keyof EmploymentHistoryRecord;

interface Field<Kind extends Widget, Key extends Name> {
  readonly name: Key;
  readonly widget: Kind;
  readonly label: string;
  /** Where a kind calls it otherwise. */
  readonly labels?: Partial<Record<EmploymentHistoryType, string>>;
  /** The kinds of entry that have it. */
  readonly kinds: readonly EmploymentHistoryType[];
  /** The agency decides by this whether it is shown and needed; without it, it always is. */
  readonly key?: EmploymentKey;
  readonly mask?: string;
  readonly prefix?: string;
  /** From where the choices come: of the master data, or the units of the chosen profession. */
  readonly list?: ChoiceList;
  /** Another answer comes first, or makes this one needless; the field says so. */
  readonly after?: { readonly name: Name; readonly hint: string };
  readonly unless?: { readonly name: Name; readonly hint: string };
  /** A new answer empties these. */
  readonly clears?: readonly Name[];
}

/** Keeps widget and name together, so that the form knows the type of the answer. */
const field = <Kind extends Widget, Key extends Name>(each: Field<Kind, Key>): Field<Kind, Key> =>
  each;

const clinical = ['CLINICAL'] as const;
const professional = ['NON_CLINICAL'] as const;
const gap = ['GAP'] as const;
const jobs = [...clinical, ...professional];
const all = [...jobs, ...gap];

const phone = '(000) 000-0000';
const profession = { name: 'professionId', hint: 'Choose a profession first' } as const;
const position = { name: 'positionTypeId', hint: 'Choose a position type first' } as const;

// prettier-ignore
const whenAndWhere = [
  field({ name: 'hospitalName', widget: 'text', kinds: jobs, key: 'FACILITY', label: 'Hospital Facility Name', labels: { NON_CLINICAL: 'Employer/Facility Name' } }),
  field({ name: 'formerClientName', widget: 'text', kinds: jobs, key: 'FCN', label: 'Former Client Name' }),
  field({ name: 'employedFromDate', widget: 'day', kinds: all, label: 'From Date' }),
  field({ name: 'employedToDate', widget: 'day', kinds: all, label: 'To Date', unless: { name: 'presentlyEmployed', hint: 'Current' } }),
  field({ name: 'presentlyEmployed', widget: 'tick', kinds: all, key: 'CE', label: 'Current Employer?', labels: { GAP: 'Current' }, clears: ['employedToDate'] }),
] as const;

// prettier-ignore
const work = [
  field({ name: 'title', widget: 'text', kinds: professional, key: 'TITLE', label: 'Title' }),
  field({ name: 'positionTypeId', widget: 'choice', kinds: clinical, key: 'PT', label: 'Position Type', list: 'positionTypes' }),
  field({ name: 'shiftsPerMonth', widget: 'digits', kinds: clinical, key: 'SPM', label: 'Shifts per Month', mask: '9999' }),
  field({ name: 'agencyName', widget: 'text', kinds: clinical, key: 'AN', label: 'Agency Name', after: position }),
  field({ name: 'agencyPhoneNo', widget: 'text', kinds: clinical, key: 'AP', label: 'Agency Phone Number', mask: phone, after: position }),
  field({ name: 'professionId', widget: 'choice', kinds: clinical, label: 'Profession', list: 'professions', clears: ['specialtyIds', 'floatedUnits'] }),
  field({ name: 'specialtyIds', widget: 'choices', kinds: clinical, label: 'Primary Unit', list: 'units', after: profession }),
  field({ name: 'chargeNurse', widget: 'tick', kinds: clinical, key: 'CN', label: 'Worked as a Charge' }),
  field({ name: 'perceptor', widget: 'tick', kinds: clinical, key: 'PERCEPTOR', label: 'Preceptor' }),
  field({ name: 'floatedUnits', widget: 'choices', kinds: clinical, key: 'UF', label: 'Units Floated To', list: 'units', after: profession }),
] as const;

// prettier-ignore
const unit = [
  field({ name: 'hospitalSize', widget: 'digits', kinds: clinical, key: 'HS', label: 'Hospital Bed Count', mask: '9999' }),
  field({ name: 'unitSize', widget: 'digits', kinds: clinical, key: 'US', label: 'Unit Bed Count', mask: '9999' }),
  field({ name: 'patientRatio', widget: 'digits', kinds: clinical, key: 'PR', label: 'Patient Ratio', mask: '999', prefix: '1:' }),
  field({ name: 'traumaLevel', widget: 'choice', kinds: clinical, key: 'TL', label: 'Trauma Level (if applicable)', list: 'traumaLevels' }),
  field({ name: 'pediatricLevel', widget: 'choice', kinds: clinical, key: 'PL', label: 'Pediatric Level', list: 'pediatricLevels' }),
  field({ name: 'nicuLevel', widget: 'choice', kinds: clinical, key: 'NICUL', label: 'NICU Level', list: 'nicuLevels' }),
  field({ name: 'empHistoryChartingIds', widget: 'choices', kinds: clinical, key: 'CCSE', label: 'Computer Charting System', list: 'computerCharting' }),
] as const;

// prettier-ignore
const manager = [
  field({ name: 'managerFirstName', widget: 'text', kinds: jobs, key: 'MFN', label: 'Mgr First Name' }),
  field({ name: 'managerLastName', widget: 'text', kinds: jobs, key: 'MLN', label: 'Mgr Last Name' }),
  field({ name: 'managerPhone', widget: 'text', kinds: jobs, key: 'MPN', label: 'Mgr Phone Number', mask: phone }),
  field({ name: 'contactAsReference', widget: 'tick', kinds: jobs, key: 'CAR', label: 'Contact As Reference' }),
] as const;

// prettier-ignore
const more = [
  field({ name: 'teachingHospital', widget: 'tick', kinds: clinical, key: 'TH', label: 'Teaching Facility' }),
  field({ name: 'magnetDesignated', widget: 'tick', kinds: clinical, key: 'MD', label: 'MAGNET® Designated' }),
  field({ name: 'responsibilities', widget: 'lines', kinds: jobs, key: 'RESP', label: 'Responsibilities' }),
  field({ name: 'reasonForLeaving', widget: 'lines', kinds: professional, key: 'RFLJ', label: 'Reason for leaving job' }),
] as const;

// prettier-ignore
const reason = [
  field({ name: 'gapReasonId', widget: 'choice', kinds: gap, label: 'Gap Reason', list: 'gapReasons' }),
  field({ name: 'gapReasonExplanation', widget: 'text', kinds: gap, key: 'GPE', label: 'Gap Reason Explanation' }),
] as const;

/** Stands above the others, with the place below it. */
export const WHEN_AND_WHERE = whenAndWhere;

/** The rest of the form, in the order of the screen; a part whose fields a kind lacks is gone. */
export const PARTS = [
  { heading: 'Your Work', note: 'What you did there.', fields: work },
  { heading: 'Hospital and Unit', note: 'How large they are, and what they use.', fields: unit },
  { heading: 'Your Manager', note: 'Who can tell about your work.', fields: manager },
  { heading: 'Reason', note: 'Why you did not work then.', fields: reason },
  { heading: 'More Details', note: 'What else the agency should know.', fields: more },
] as const;

export const FIELDS = [...whenAndWhere, ...work, ...unit, ...manager, ...reason, ...more] as const;
export type EmploymentField = (typeof FIELDS)[number];
