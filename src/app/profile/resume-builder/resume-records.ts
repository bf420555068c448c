/** One school. Days are "YYYY-MM-DD". */
export interface EducationRecord {
  /** None for a new record. */
  readonly educationId?: number | null;
  readonly international?: boolean | null;
  readonly schoolName?: string | null;
  readonly fieldOfStudy?: string | null;
  readonly degreeTypeId?: number | null;
  readonly countryId?: number | null;
  readonly stateId?: number | null;
  readonly city?: string | null;
  readonly graduationDate?: string | null;
  readonly nameAtGraduation?: string | null;
  readonly nameOnDegree?: string | null;
  /** These three take the places of the ids for an international school. */
  readonly customDegreeType?: string | null;
  readonly country?: string | null;
  readonly state?: string | null;
  readonly dataUploadSource?: 'CANDIDATE';
  /** Only received. */
  readonly modifiedDate?: string | null;
}

export type EmploymentHistoryType = 'CLINICAL' | 'NON_CLINICAL' | 'GAP';

type Id = number | string;

/** One employment, or a gap between two. Days are "YYYY-MM-DD". */
export interface EmploymentHistoryRecord {
  /** None for a new record. */
  readonly id?: number | null;
  readonly employmentHistoryType?: EmploymentHistoryType | null;
  readonly hospitalName?: string | null;
  readonly formerClientName?: string | null;
  readonly international?: boolean | null;
  readonly countryId?: number | null;
  readonly stateId?: number | null;
  readonly cityName?: string | null;
  readonly cityText?: string | null;
  /** These two take the places of the ids for an international employer. */
  readonly stateName?: string | null;
  readonly country?: string | null;

  readonly traumaLevel?: Id | null;
  readonly pediatricLevel?: Id | null;
  readonly nicuLevel?: Id | null;
  readonly hospitalSize?: number | string | null;
  readonly unitSize?: number | string | null;
  /** Patients for each nurse. */
  readonly patientRatio?: number | string | null;
  readonly floatedUnits?: readonly Id[] | null;
  readonly empHistoryChartingIds?: readonly Id[] | null;
  readonly shiftsPerMonth?: number | string | null;
  readonly chargeNurse?: boolean | null;
  readonly teachingHospital?: boolean | null;
  readonly perceptor?: boolean | null;
  readonly magnetDesignated?: boolean | null;

  readonly professionId?: Id | null;
  readonly specialtyIds?: readonly Id[] | null;
  readonly employedFromDate?: string | null;
  /**
   * None while the candidate still works there. In the reply of a save: the last day of the employment
   * that precedes the saved one.
   */
  readonly employedToDate?: string | null;
  readonly presentlyEmployed?: boolean | null;
  readonly positionTypeId?: Id | null;
  readonly title?: string | null;
  readonly responsibilities?: string | null;
  readonly reasonForLeaving?: string | null;
  readonly contactAsReference?: boolean | null;

  readonly agencyName?: string | null;
  readonly agencyPhoneNo?: string | null;
  readonly managerFirstName?: string | null;
  readonly managerLastName?: string | null;
  readonly managerPhone?: string | null;

  readonly gapReasonId?: Id | null;
  readonly gapReasonExplanation?: string | null;

  readonly dataUploadSource?: 'CANDIDATE';
  /** Only received. */
  readonly modifiedDate?: string | null;
  /** Only in the record from which a reference is filled in. */
  readonly specialtyNames?: string | null;
  readonly unitFloatedNames?: string | null;
  readonly workedAsCharge?: boolean | null;
}

/** Refusal of an employment whose last day lies before its first. */
export const FROM_DATE_AFTER_TO_DATE = 'from.date.smaller.than.to.date';

/** Whose employments, by whom they were entered, and in which order they come. */
export interface EmploymentHistoryListRequest {
  readonly candidateId: string | number | undefined;
  readonly dataUploadSource: 'CANDIDATE';
  readonly pagingSortingDetails: { readonly sortField: 'employedToDate'; readonly sortOrder: -1 };
}
