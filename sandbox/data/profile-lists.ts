/*
 * Assembles the choice lists of the profile forms from the shared masters, the Canadian provinces
 * and short lists written out here. The general set is built once when the module loads; the
 * function at the end copies it per call and replaces the professions and job types with those of
 * the given offering. Without an offering the professions stay complete, while jobTypesIn still
 * decides the job types. The copy is shallow: the other lists, specialties among them, are the
 * same arrays in each result, so a change made in place shows up everywhere.
 */
import type { ProfileMasterData } from '../../src/app/core/profile/profile-master-data.ts';
import type { CredentialOption } from '../../src/app/profile/credentials/credential-records.ts';
import {
  charting,
  countries,
  jobTypes,
  jobTypesIn,
  offerings,
  professions,
  shifts,
  specialties,
  states,
  traumaLevels,
} from './masters.ts';
import { provinces } from './provinces.ts';

/**
 * Values are the positions in the call, counted from 1, so 'Phone', 'Text Message', 'E-mail' get
 * 1, 2 and 3; they are unique within one list only. Append new labels at the end: an insertion
 * renumbers what follows, while the sample references store such numbers, with referenceTitleId 1
 * beside Nurse Manager and 2 beside Charge Nurse.
 */
const entries = (...labels: string[]) =>
  labels.map((label, index) => ({ value: index + 1, label }));

/**
 * The flag is derived: true as soon as compactProfessionId holds one entry, false for an empty
 * list. locationPrefs takes these states alone, while allStates appends the provinces, which carry
 * no isCompact.
 */
const stateOptions = states.map((state) => ({
  ...state,
  isCompact: state.compactProfessionId.length > 0,
}));

/** What a candidate can add to the file; `certificate` tells certificates from credentials. */
export const credentialOptions: readonly CredentialOption[] = [
  { value: 301, label: 'Basic Life Support (BLS)', certificate: true, hasAHA: true },
  { value: 302, label: 'Advanced Cardiac Life Support (ACLS)', certificate: true, hasAHA: true },
  { value: 303, label: 'Pediatric Advanced Life Support (PALS)', certificate: true, hasAHA: true },
  { value: 304, label: 'Neonatal Resuscitation Program (NRP)', certificate: true, hasAHA: false },
  { value: 305, label: 'Trauma Nursing Core Course (TNCC)', certificate: true, hasAHA: false },
  { value: 306, label: 'Critical Care Nurse (CCRN)', certificate: true, hasAHA: false },
  { value: 321, label: 'Influenza Vaccination', certificate: false, hasAHA: false },
  { value: 322, label: 'Tuberculosis Test', certificate: false, hasAHA: false },
  { value: 323, label: 'Hepatitis B Titer', certificate: false, hasAHA: false },
  { value: 324, label: 'Physical Examination', certificate: false, hasAHA: false },
];

/** Everything that the profile forms offer for choice. */
export const profileLists: ProfileMasterData = {
  certificatesAndCredentials: credentialOptions,
  documentTypes: entries('Resume', 'Certificate', 'License', 'Immunization Record', 'Other'),
  vaskDocumentTypeId: 5,
  offerings,
  professions,
  specialties,
  allStates: [...stateOptions, ...provinces],
  locationPrefs: stateOptions,
  organizationCountries: countries,
  degreeTypes: entries('Diploma', 'Associate', 'Bachelor', 'Master', 'Doctorate', 'Certificate'),
  traumaLevels,
  pediatricLevels: entries('Level I', 'Level II'),
  nicuLevels: entries('Level I', 'Level II', 'Level III', 'Level IV'),
  computerCharting: charting,
  jobTypes,
  configuredJobTypes: [],
  shifts,
  gapReasons: entries('Family', 'Education', 'Illness', 'Travel', 'Between Jobs', 'Other'),
  bestTimeToContacts: entries('Morning', 'Afternoon', 'Evening', 'Anytime'),
  preferredComMethods: entries('Phone', 'Text Message', 'E-mail'),
  relationships: entries('Spouse', 'Parent', 'Sibling', 'Child', 'Friend', 'Other'),
  positionTypes: entries('Permanent', 'PRN', 'Travel', 'Local Contract'),
  referenceJobTitles: entries(
    'Nurse Manager',
    'Charge Nurse',
    'Director',
    'Supervisor',
    'Colleague',
  ),
  skills: entries(
    'Ventilator Care',
    'Central Lines',
    'Wound Care',
    'Telemetry Monitoring',
    'Triage',
  ),
  equipments: entries('Infusion Pump', 'Ventilator', 'Dialysis Machine', 'Ultrasound'),
  procedures: entries('Intubation', 'Chest Tube Care', 'Conscious Sedation', 'Epidural Care'),
  blunSmartMatching: true,
};

/** Each career has professions of its own. */
export const profileListsOf = (offeringId: string | undefined): ProfileMasterData => ({
  ...profileLists,
  professions: professions.filter((each) => !offeringId || each.offeringId === offeringId),
  jobTypes: jobTypesIn(offeringId),
});
