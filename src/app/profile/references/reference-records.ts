import type { SelectOption } from '../../core/select-option.ts';

/** Somebody who vouches for the candidate. Days are "YYYY-MM-DD". */
export interface ReferenceRecord {
  readonly id?: number | null;
  /** The employment that the reference comes from; none for a professional reference. */
  readonly employmentHistoryId?: number | null;
  readonly firstName?: string | null;
  readonly lastName?: string | null;
  readonly facilityName?: string | null;
  readonly title?: string | null;
  readonly referenceTitleId?: number | null;
  readonly referenceEmail?: string | null;
  readonly referencePhone?: string | null;
  readonly contactTime?: number | string | null;
  readonly address?: string | null;
  readonly stateId?: number | null;
  readonly city?: string | null;
  readonly zipCodeId?: number | null;
  readonly countryId?: number | null;
  readonly canWeContact?: boolean | null;
  readonly fromDate?: string | null;
  readonly toDate?: string | null;
  readonly presentlyEmployed?: boolean | null;
  readonly referenceDescription?: string | null;
  readonly candidateSSN?: string | null;
  readonly cellPhone?: string | null;
  readonly workPhone?: string | null;
  readonly facilityPhoneNumber?: string | null;
  readonly facilityFaxNumber?: string | null;
  readonly primaryUnit?: string | null;
  readonly unitsFloatedTo?: string | null;
  readonly workedAsCharge?: boolean | null;
  readonly nursePatientRatio?: string | null;
  /** Of the stored file. */
  readonly documentName?: string | null;
  /** Only received: the name of the chosen title, and when the record last changed. */
  readonly referenceTitle?: string | null;
  readonly lastModifiedDate?: string | null;
}

/** What the save of a reference sends. */
export interface ReferenceSaveForm extends Omit<
  ReferenceRecord,
  | 'id'
  | 'employmentHistoryId'
  | 'presentlyEmployed'
  | 'workedAsCharge'
  | 'documentName'
  | 'referenceTitle'
  | 'lastModifiedDate'
> {
  /** The names of the place, typed or chosen. */
  readonly cityText?: string | null;
  readonly zipcodeText?: string | null;
  /** These two are left out instead of denied. */
  readonly presentlyEmployed?: true;
  readonly workedAsCharge?: true;
  /** A file that was just chosen. */
  readonly document?: File;
  /** Removes the stored file. */
  readonly deleteDocument: boolean;
}

/** What a new reference can be taken from. */
export interface ReferenceSourceDropdown {
  /** The candidate's employments, without the gaps. */
  readonly employmentHistories: readonly SelectOption[];
  readonly minMonthRefAlert: boolean;
}
