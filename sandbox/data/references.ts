/*
 * Builds sample references in two sets whose records differ in how complete they are. Both sets
 * come from functions, so a call makes new records that can be changed without touching another
 * caller's, and the dates are worked out from day offsets at the time of the call. A timestamp is
 * such a day with a fixed UTC time appended, so day has to return a plain ISO date.
 */
import type { ReferenceRecord } from '../../src/app/profile/references/reference-records.ts';
import { day } from './dates.ts';

/**
 * Extends the app's record with a required id, the file itself and the mark of a finished check.
 */
export interface StoredReference extends ReferenceRecord {
  /**
   * Runs from 401 to 405 across both sets without a repeat, so a lookup by id stays clear even if
   * the sets are joined.
   */
  readonly id: number;
  /**
   * Holds the content, whereas documentName is a separate field of the record; the sample with a
   * file gives the same name in both, so change them together.
   */
  readonly document?: File;
  /** The agency has talked to them: the reference can't be taken back. */
  readonly isChecked?: boolean;
}

/** To be called, not to be called, never asked; with and without a document. */
export const someReferences = (): StoredReference[] => [
  {
    id: 401,
    employmentHistoryId: 311,
    firstName: 'Dana',
    lastName: 'Whitlock',
    facilityName: 'Lakeside General Hospital',
    title: 'Nurse Manager',
    referenceTitleId: 1,
    referenceEmail: 'dana.whitlock@lakeside.test',
    referencePhone: '(555) 010-0901',
    contactTime: 1,
    candidateSSN: '900-12-3456',
    facilityFaxNumber: '(555) 010-0239 x12',
    primaryUnit: 'Telemetry',
    nursePatientRatio: '4',
    countryId: 1,
    stateId: 44,
    city: 'Austin',
    zipCodeId: 7003,
    canWeContact: true,
    fromDate: day(-500),
    presentlyEmployed: true,
    documentName: 'Letter of recommendation.pdf',
    document: new File(['%PDF-1.4'], 'Letter of recommendation.pdf', { type: 'application/pdf' }),
    lastModifiedDate: `${day(-60)}T15:12:00Z`,
  },
  {
    id: 402,
    firstName: 'Luis',
    lastName: 'Ferreira',
    facilityName: 'St. Brennan Medical Center',
    title: 'Charge Nurse',
    referenceTitleId: 2,
    referenceEmail: 'l.ferreira@brennan.test',
    referencePhone: '(555) 010-0244',
    canWeContact: false,
    fromDate: day(-2900),
    toDate: day(-641),
    lastModifiedDate: `${day(-200)}T09:30:00Z`,
    isChecked: true,
  },
  {
    id: 403,
    firstName: 'Mei',
    lastName: 'Lindholm',
    facilityName: 'Northgate Community College',
    referenceEmail: 'mei@northgate.test',
    referencePhone: '(555) 010-0257',
  },
];

/** Two are enough. One of them can only be called. */
export const twoReferences = (): StoredReference[] => [
  {
    id: 404,
    firstName: 'Alma',
    lastName: 'Whitcombe',
    facilityName: 'Lakeside General Hospital',
    title: 'House Supervisor',
    referencePhone: '(555) 010-0263',
    contactTime: 3,
    lastModifiedDate: `${day(-9)}T18:40:00Z`,
  },
  {
    id: 405,
    firstName: 'Teodor',
    lastName: 'Brandt',
    facilityName: 'St. Brennan Medical Center',
    title: 'Charge Nurse',
    referenceEmail: 't.brandt@brennan.test',
    referencePhone: '(555) 010-0271',
    lastModifiedDate: `${day(-9)}T18:52:00Z`,
  },
];
