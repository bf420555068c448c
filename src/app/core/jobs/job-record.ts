/**
 * What a job pays and how it is staffed. An amount that is missing, null, 0 or empty is not set.
 */
export interface JobPay {
  /** Career: "NURSING", "ALLIED", "NONCLINICAL", "PHYS_ADV_PRACTICE" or "ADVANCE_PRACTICE". */
  readonly offeringId?: string;
  /** "TRAVEL", "LOCAL", "PERM" or "PERDIEM". */
  readonly jobTypeId?: string;
  /** The job type as it is shown; "Permanent" for staff jobs. */
  readonly jobType?: string;
  /** 1 on a provider's locums job: the pay is negotiable. */
  readonly billRate?: number | string;
  /** A year; the upper end when `salaryMinimumBillRate` is set too. */
  readonly salary?: number;
  readonly salaryMinimumBillRate?: number;
  readonly salaryMaximumBillRate?: number;
  readonly hourlyRate?: number;
  readonly hourlyLowBillRate?: number | string;
  readonly hourlyHighBillRate?: number | string;
  readonly weeklyRate?: number;
  /** Ready texts, shown as they come. */
  readonly weeklyPayRange?: string;
  readonly hourlyPayRange?: string;
  readonly shift?: string;
  readonly shiftType?: string;
}

/** Where a record lies on the map and who offers it. */
export interface JobPlace {
  readonly clientName?: string;
  readonly profession?: string;
  readonly specialty?: string;
  readonly city?: string;
  readonly state?: string;
  readonly latitude?: number | null;
  readonly longitude?: number | null;
  readonly favourite?: boolean;
}

/** A job as the job lists and the details call return it. */
export interface JobRecord extends JobPay, JobPlace {
  readonly jobId: number;
  readonly jobTitle?: string;
  readonly clientId?: number;
  readonly hasClientImage?: boolean;
  /** The staffing company that fills the job. */
  readonly msp?: string;
  readonly professionId?: number;
  readonly specialtyId?: number;
  readonly stateCode?: string;
  /** Miles from home. */
  readonly distance?: number;
  readonly availableOpenings?: number;
  /** "YYYY-MM-DD", local to the facility. */
  readonly startDate?: string;
  /** Contract length, as "13 weeks". */
  readonly duration?: string | null;
  readonly scheduledHours?: string;
  readonly scheduledHrsPerWeek?: number | string;
  readonly featured?: boolean;
  readonly hotJob?: boolean;
  /** May hold markup. */
  readonly hotJobDisplay?: string;
  /** Why the job is featured, where a list has no word of its own. */
  readonly carouselMessage?: string;
  readonly autoOffer?: boolean;
  readonly applied?: boolean;
  /** Of the bonuses only counts whether there is one. */
  readonly relocationPackage?: unknown;
  readonly signOnBonusDetails?: unknown;
  /** The same, as the job board's lists name it. */
  readonly signOnBonus?: unknown;
  readonly studentLoan?: unknown;
  readonly cme?: unknown;
  /** Why only this agency has the job; given by the list that it is opened from. */
  readonly exclusiveJobMessage?: string | null;
  /** The facility has open jobs of that other type. */
  readonly travelJobPresent?: boolean;
  readonly localJobPresent?: boolean;
  readonly staffJobPresent?: boolean;
  readonly prnJobPresent?: boolean;
}
