/*
 * Builds sample candidates whose data strays from the plain case: another career, an address
 * abroad, a long and untidy history. Each has a function that hands its differences to
 * newCandidate, and unusualCandidates calls these functions anew every time, so the object
 * literals made here are not shared between two lists. The veteran's start year is counted back
 * from the current year, so the fifteen years hold whenever the list is built.
 */
import type { EmploymentHistoryRecord } from '../../src/app/profile/resume-builder/resume-records.ts';
import { type Candidate, newCandidate, profileSteps } from './candidates.ts';
import { allPapers } from './credentials.ts';
import { day } from './dates.ts';
import { manyNotifications } from './notifications.ts';
import { emptyProfile } from './profile-file.ts';
import { someReferences } from './references.ts';
import { openChecklists } from './skills.ts';
import { physicianSubmittals } from './submittals.ts';

/**
 * Profession 5 has no entry in equipmentOf of the general information routes, so the equipment
 * list falls back to item 1 for her. Jobs of any other offering come out of match with
 * doNotAllowToApply set. The primary specialty 51 is repeated in specialtyIds because
 * requirementsOf looks only at that list.
 */
const physician = () =>
  newCandidate({
    id: 1006,
    about: 'physician with an offer',
    userName: 'physician@carrowmede.test',
    firstName: 'Helen',
    lastName: 'Varga',
    phone: '5550100106',
    offeringId: 'PHYS_ADV_PRACTICE',
    employmentTypeIds: ['LOCAL'],
    availableFrom: day(30),
    generalInformation: { professionIds: [5], specialtyIds: [51], primarySpecialtyId: 51 },
    submittals: physicianSubmittals(),
  });

/** Her country has no states to choose from, and her numbers have another form. */
const nurseFromAbroad = () =>
  newCandidate({
    id: 1007,
    about: 'nurse who lives in Makati',
    userName: 'abroad+rn@carrowmede.test',
    firstName: 'Liwayway',
    lastName: 'Dela Cruz-Santos',
    phone: '+63 2 8123 4567',
    employmentTypeIds: ['TRAVEL'],
    generalInformation: {
      professionIds: [1],
      specialtyIds: [11],
      primarySpecialtyId: 11,
      candidateContactDetails: {
        address1: '14 Ayala Avenue',
        city: 'Makati',
        countryId: 3,
        emergencyContactName: 'Jun Santos',
        emergencyPhoneNumber: '+65 6123 4567',
        emergencyContactCountryId: 3,
      },
    },
  });

/** One a half year, the newest first, as they were typed in an older system. */
const oldEmployments = (): EmploymentHistoryRecord[] =>
  Array.from({ length: 30 }, (_, index) => ({
    id: 340 + index,
    employmentHistoryType: 'CLINICAL',
    hospitalName: `St. Brennan Medical Center, ${index % 2 ? 'North' : 'South'} Campus`,
    countryId: 1,
    stateId: 44,
    cityName: 'Houston',
    professionId: 1,
    specialtyIds: [12],
    employedFromDate: day(-180 * (index + 1)),
    employedToDate: index === 0 ? null : day(-180 * index - 1),
    presentlyEmployed: index === 0,
    hospitalSize: '20-30',
    patientRatio: '1:4',
    managerPhone: '512.555.0199',
    modifiedDate: day(-90),
  }));

/**
 * Thirty employments of 180 days reach back 5,400 days, a little under fifteen years. Entry 0 has
 * no end date; entry 1 runs from day(-360) to day(-181) and so ends one day before entry 0 begins
 * at day(-180). In profileSteps, profileFile and references the later value wins, so the overrides
 * must stay behind the spreads. The trailing space in the referees' e-mail address is part of the
 * data.
 */
const veteran = () =>
  newCandidate({
    id: 1008,
    about: 'nurse with records of fifteen years',
    userName: 'veteran@carrowmede.test',
    firstName: 'Maeve',
    lastName: 'O’Sullivan',
    phone: '512-555-0108',
    employmentTypeIds: ['TRAVEL', 'PERDIEM'],
    generalInformation: {
      professionIds: [1],
      specialtyIds: [12, 13],
      primarySpecialtyId: 12,
      experienceStartMonth: 3,
      experienceStartYear: new Date().getFullYear() - 15,
      candidateContactDetails: { city: 'Houston', stateId: 44, emergencyEmail: 'none' },
    },
    notifications: manyNotifications(),
    // Both have expired.
    papers: allPapers({ pals: 770, california: 805 }),
    checklists: openChecklists(),
    profileSteps: {
      ...profileSteps(false),
      ...{ personalInformation: true, employmentHistory: true, reference: true },
    },
    profileFile: { ...emptyProfile(), employments: oldEmployments() },
    references: someReferences().map((each) => ({
      ...each,
      referenceEmail: "sean.o'brien@brennan.test ",
      facilityFaxNumber: '512-555-0199',
      nursePatientRatio: '1:4',
    })),
  });

/** People whose files an app that was made for a nurse from Texas may not expect. */
export const unusualCandidates = (): Candidate[] => [physician(), nurseFromAbroad(), veteran()];
