/**
 * The lists that people choose from, everywhere the same: a job, a candidate's file and a preference name
 * an entry by its `value`. Codes are texts, ids are numbers.
 */
export interface Entry<Value extends string | number = number> {
  /**
   * Has to be unique within its list, because labelOf stops at the first match. The specialties
   * build theirs as profession id times ten plus place, which leaves room for nine per profession:
   * Step-Down, the ninth nursing specialty, gets 19, while an eleventh would get 21 and collide
   * with the first specialty of profession 2.
   */
  readonly value: Value;
  readonly label: string;
}

/**
 * Shared by the offerings and the careers table below, so a misspelt career code in either fails
 * to compile.
 */
export type OfferingId =
  'NURSING' | 'ALLIED' | 'PHYS_ADV_PRACTICE' | 'ADVANCE_PRACTICE' | 'NONCLINICAL';
export type JobTypeId = 'TRAVEL' | 'PERDIEM' | 'LOCAL' | 'PERM';

/** Careers, stored in another order than they are shown in. */
export const offerings: readonly (Entry<OfferingId> & {
  /**
   * 1 is shown first: Nursing stands fourth in this array but has 1. The array is exported in its
   * stored order, so code that needs the display order must sort by this number. The job types
   * carry the same field for the same reason.
   */
  readonly sortOrder: number;
  readonly licenseType: string;
})[] = [
  { value: 'ADVANCE_PRACTICE', label: 'Advanced Practice', sortOrder: 3, licenseType: 'APRN' },
  { value: 'ALLIED', label: 'Allied Health', sortOrder: 2, licenseType: 'PT' },
  { value: 'NONCLINICAL', label: 'Non-Clinical', sortOrder: 5, licenseType: '' },
  { value: 'NURSING', label: 'Nursing', sortOrder: 1, licenseType: 'RN' },
  { value: 'PHYS_ADV_PRACTICE', label: 'Physicians', sortOrder: 4, licenseType: 'MD' },
];

/** As the platform knows them; the app shows "PERM" as "Staff". */
export const jobTypes: readonly (Entry<JobTypeId> & { readonly sortOrder: number })[] = [
  { value: 'PERM', label: 'Permanent', sortOrder: 4 },
  { value: 'TRAVEL', label: 'Travel', sortOrder: 1 },
  { value: 'LOCAL', label: 'Local', sortOrder: 2 },
  { value: 'PERDIEM', label: 'PRN', sortOrder: 3 },
];

/**
 * The element type is wider than OfferingId so that `includes` accepts any text or undefined. An
 * undefined or unknown career is not found here, and jobTypesIn then leaves "Local" as it is.
 * Where the career is found, jobTypesIn relabels a copy of the entry, so the shared jobTypes array
 * keeps its own label.
 */
const providers: readonly (string | undefined)[] = ['PHYS_ADV_PRACTICE', 'ADVANCE_PRACTICE'];

/** Physicians and advanced practice know local jobs as locums. */
export const jobTypesIn = (offeringId: string | undefined): typeof jobTypes =>
  jobTypes.map((each) =>
    each.value === 'LOCAL' && providers.includes(offeringId) ? { ...each, label: 'Locums' } : each,
  );

// prettier-ignore
const careers: readonly [profession: string, offeringId: OfferingId, specialties: string][] = [
  ['Registered Nurse', 'NURSING', 'Medical-Surgical, Telemetry, Intensive Care Unit, Emergency Department, Labor and Delivery, Operating Room, Pediatrics, Neonatal Intensive Care, Step-Down'],
  ['Licensed Practical Nurse', 'NURSING', 'Long-Term Care, Medical-Surgical, Clinic, Corrections'],
  ['Physical Therapist', 'ALLIED', 'Rehabilitation, Outpatient, Home Health'],
  ['Respiratory Therapist', 'ALLIED', 'Adult Acute Care, Neonatal and Pediatric'],
  ['Physician', 'PHYS_ADV_PRACTICE', 'Family Medicine, Hospital Medicine, Emergency Medicine, Anesthesiology, Psychiatry'],
  ['Certified Nursing Assistant', 'NURSING', 'Acute Care, Long-Term Care'],
  ['Occupational Therapist', 'ALLIED', 'Rehabilitation, Acute Care, School'],
  ['Speech-Language Pathologist', 'ALLIED', 'Rehabilitation, School'],
  ['Radiology Technologist', 'ALLIED', 'X-Ray, Computed Tomography, Magnetic Resonance, Mammography'],
  ['Medical Laboratory Scientist', 'ALLIED', 'Generalist, Microbiology, Blood Bank'],
  ['Surgical Technologist', 'ALLIED', 'General Surgery, Cardiovascular'],
  ['Nurse Practitioner', 'ADVANCE_PRACTICE', 'Family Practice, Acute Care, Psychiatry'],
  ['Physician Assistant', 'ADVANCE_PRACTICE', 'Emergency Medicine, Orthopedics, Primary Care'],
  ['Nurse Anesthetist', 'ADVANCE_PRACTICE', 'General Anesthesia, Obstetric Anesthesia'],
  ['Corporate', 'NONCLINICAL', 'Recruiting, Payroll, Information Technology'],
  ['Patient Services', 'NONCLINICAL', 'Scheduling, Front Desk, Medical Coding'],
];

/** 1 Registered Nurse, 2 Licensed Practical Nurse, 3 Physical Therapist and so on. */
export const professions: readonly (Entry & { readonly offeringId: OfferingId })[] = careers.map(
  ([label, offeringId], index) => ({ value: index + 1, label, offeringId }),
);

/** The profession's id and one more digit: 11 Medical-Surgical, 12 Telemetry, 13 Intensive Care Unit. */
export const specialties: readonly (Entry & { readonly professionId: number })[] = careers.flatMap(
  ([, , names], index) =>
    names.split(', ').map((label, place) => ({
      value: (index + 1) * 10 + place + 1,
      label,
      professionId: index + 1,
    })),
);

/**
 * Each entry is a two-letter code, one blank and the name, with commas between entries. Every
 * piece but the last must end with a comma, or two states would fuse into one. The position
 * becomes the state's id, AL 1, AK 2, AZ 3 and so on to WY 51, so a state inserted in the middle
 * would renumber all that follow. Names may contain blanks but no commas.
 */
const stateNames =
  'AL Alabama,AK Alaska,AZ Arizona,AR Arkansas,CA California,CO Colorado,CT Connecticut,DE Delaware,' +
  'DC District of Columbia,FL Florida,GA Georgia,HI Hawaii,ID Idaho,IL Illinois,IN Indiana,IA Iowa,KS Kansas,' +
  'KY Kentucky,LA Louisiana,ME Maine,MD Maryland,MA Massachusetts,MI Michigan,MN Minnesota,MS Mississippi,' +
  'MO Missouri,MT Montana,NE Nebraska,NV Nevada,NH New Hampshire,NJ New Jersey,NM New Mexico,NY New York,' +
  'NC North Carolina,ND North Dakota,OH Ohio,OK Oklahoma,OR Oregon,PA Pennsylvania,RI Rhode Island,' +
  'SC South Carolina,SD South Dakota,TN Tennessee,TX Texas,UT Utah,VT Vermont,VA Virginia,WA Washington,' +
  'WV West Virginia,WI Wisconsin,WY Wyoming';

/** Where a nurse's licence of another compact state holds too. */
const compactStates =
  'AL AZ AR CO DE FL GA ID IN IA KS KY LA ME MD MS MO MT NE NH NJ NM NC ND OH OK PA SC SD TN TX UT VT VA WA WV WI WY';

/** States where the agency has per-diem work. */
const perDiemStates = 'AZ CO FL GA IL MN NC OH TX WI';

/**
 * Every entry in the states list below refers to value 1 by its `countryId`, so the United States
 * must keep that id.
 */
export const countries: readonly (Entry & { readonly foreignCountry: boolean })[] = [
  { value: 1, label: 'United States', foreignCountry: false },
  { value: 2, label: 'Canada', foreignCountry: true },
  { value: 3, label: 'Philippines', foreignCountry: true },
];

/**
 * Turns the text above into entries. Arizona becomes value 3, code AZ, compactProfessionId [1, 2]
 * and associatePRN true; California becomes value 5 with an empty list and false. The ids 1 and 2
 * are Registered Nurse and Licensed Practical Nurse, so they depend on the first two rows of the
 * careers table. The open shifts are made only for facilities in states with associatePRN.
 */
export const states = stateNames.split(',').map((each, index) => {
  // The code also decides membership in the two lists above. These are plain texts, so `includes`
  // looks for a substring; the blanks between their codes matter, since "ALAZ" would also contain
  // LA.
  const code = each.slice(0, 2);
  return {
    value: index + 1,
    label: each.slice(3),
    code,
    countryId: 1,
    compactProfessionId: compactStates.includes(code) ? [1, 2] : [],
    associatePRN: perDiemStates.includes(code),
  };
});

/**
 * Numbers the labels from 1 in the order given. A new label belongs at the end: put in front or in
 * between, it would change the ids of those after it, and records that hold such an id would then
 * point to another label.
 */
const entries = (...labels: string[]): readonly Entry[] =>
  labels.map((label, index) => ({ value: index + 1, label }));

/**
 * Days 1, Mids 2 and Nights 3 are the numbers that shiftTypeOf returns for an open shift, so this
 * order and that function must change together.
 */
export const shifts = entries('Days', 'Mids', 'Nights');
/**
 * The same array under a second name, not a copy.
 */
export const shiftTypes = shifts;
/**
 * Repeats the three shifts first so that their ids agree with the list above, and adds Weekends as
 * 4, the extra number that shiftTypesOf gives to a Saturday or Sunday.
 */
export const shiftTypesWithWeekends = entries('Days', 'Mids', 'Nights', 'Weekends');
export const settings = entries('Hospital', 'Clinic', 'Skilled Nursing', 'Home Health', 'School');
export const charting = entries('Cordial', 'MediNote', 'Chartwell', 'CareLedger', 'Paper');
export const traumaLevels = entries('Level I', 'Level II', 'Level III', 'Level IV');
export const referralSources = entries('Referral', 'Colleague', 'Web Search', 'Job Fair', 'Other');

/** How often a job alert reports new matches. */
export const alertFrequencies: readonly (Entry & { readonly code: string })[] = [
  // The platform's own spelling, with the blank.
  { value: 1, label: 'Real Time', code: 'REAL_TIME ' },
  { value: 4, label: 'Hourly', code: 'HOURLY' },
  { value: 2, label: 'Daily', code: 'DAILY' },
  { value: 3, label: 'Weekly', code: 'WEEKLY' },
];

/** The entry's text; an unknown value is a mistake in the sample data. */
export function labelOf(list: readonly Entry<string | number>[], value: string | number): string {
  // Compares strictly, so the text "3" does not find the number 3. With the shifts list, 3 gives
  // "Nights".
  const entry = list.find((each) => each.value === value);
  // Throwing here stops at the wrong id itself, instead of letting an undefined label travel on
  // into a record or a page.
  if (!entry) throw new Error(`No entry has the value ${value}.`);
  return entry.label;
}
