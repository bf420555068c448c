import type { SortingDto } from '../core/preference/job-preference.ts';

/** The filter of open shifts, and the request for them. Days are "YYYY-MM-DD". */
export interface OpenShiftPreferences {
  /** Facilities. */
  readonly clientIds: readonly number[];
  /** "1" days, "2" mids, "3" nights. */
  readonly shiftTypeIds: readonly string[];
  /** One day, or the first and the last. */
  readonly searchDateRange?: readonly string[];
  /** The total that the page before reported. */
  readonly count?: number;
  readonly paginationSortingDto?: SortingDto;
}

/** How many open shifts of each length a day has. */
export interface OpenShiftDayCount {
  readonly orderDate: string;
  readonly count8Hrs: number;
  readonly count10Hrs: number;
  readonly count12Hrs: number;
  readonly countOthers: number;
}

/** Whether the candidate has already asked for a shift on a day. */
export interface ShiftDayRequestStatus {
  readonly orderDate: string;
  readonly pending: boolean | number;
  readonly requested: boolean | number;
}

export interface OpenShiftSearchResult {
  readonly count: number;
  /** Start of the next page. */
  readonly nextStart: number;
  readonly records: readonly OpenShift[];
}

export interface OpenShift {
  readonly orderId: number;
  readonly orderCandidateId: number | null;
  readonly shiftId: number;
  readonly facilityName: string;
  /** US dollars for the shift. */
  readonly estimatedPay: number;
  /** US dollars an hour. */
  readonly payRate: number;
  readonly profession: string;
  readonly specialty: string;
  readonly shiftType: 'Days' | 'Mids' | 'Nights';
  /** "7:00 AM - 7:00 PM" */
  readonly shift: string;
  readonly shiftDate: string;
}

/** A filter that the platform keeps under a code. */
export interface SavedSearchCriteria {
  readonly searchName: 'searchCriteria';
  /** JSON text. */
  readonly filter: string;
  readonly isPublic: false;
  readonly public: false;
  readonly default: false;
  /** None before the first save. */
  readonly id: number | null;
  readonly canDeleted: false;
}

/** What a candidate is offered with an order. */
export interface ShiftConfirmationDetails {
  readonly offeringId: string;
  readonly subOfferingId: number | string | null;
  /** US dollars. */
  readonly hourlyPay: number | null;
  readonly payRateId: number | null;
  readonly clientName: string;
  readonly clientCity: string;
  readonly profession: string;
  readonly specialty: string;
}

export interface PrnConfirmTemplateRequest {
  readonly offeringId: string;
  readonly subOfferingId: number | string | null;
  readonly orderId: number;
  readonly orderCandidateId: number | null;
}

/** The confirmation document of an order. */
export interface PrnConfirmTemplate {
  /** HTML, as are the next two. */
  readonly headerData: string;
  readonly bodyData: string;
  readonly footerData: string;
  readonly documentNamingConvention: string;
}

/** Where an order and the candidate on it stand right now. */
export interface PrnSubmittalStatusRecord {
  /** "CONFIRMATION_PENDING", "SCHEDULED", "CLOSED" and others. */
  readonly orderStatus: string;
  /** A `ShiftStatus`. */
  readonly submittalStatus: string;
  /** "Yes": the facility asked for the candidate. "No": the candidate asked for the shift. */
  readonly clientRequested: 'Yes' | 'No';
}

export interface ShiftWithdrawRequest {
  readonly reason: string;
  readonly orderCandidateId: number;
  readonly prnSubmittalStatus: 'WITHDRAWN';
  /** This moment in UTC, as `toISOString` writes it. */
  readonly dateTime: string;
}

export interface ShiftCancelRequest {
  readonly orderCandidateId: number;
  readonly reason: string;
  readonly cancelledBy: 'CANDIDATE';
  readonly prnSubmittalStatus: 'CANCELLED';
  /** At most 200 characters. */
  readonly details: string;
}

/** A shift that the candidate is booked for, or was. */
export interface PrnShiftDetail {
  readonly orderId: number;
  readonly orderCandidateId: number;
  /** A `ShiftStatus`. */
  readonly candOrderStatusCode: string;
  readonly clientId: number;
  readonly clientName: string;
  readonly clientPhone?: string | null;
  readonly webSite?: string | null;
  readonly professionId: number;
  readonly profession: string;
  readonly specialtyId: number;
  readonly specialty: string;
  readonly shiftDate: string;
  readonly shiftStartTime?: string | null;
  readonly shiftName: string;
  readonly shiftType: string;
  readonly orderRate?: number | null;
  readonly differentialRate?: number | null;
  readonly compliancePercent?: number | null;
  readonly unitDescription?: string | null;
  readonly unitOfBeds?: number | string | null;
  readonly patientRatio?: string | null;
  readonly traumaLevel?: string | null;
  readonly chartingSystemName?: string | null;
  readonly uniform?: string | null;
  readonly address1?: string | null;
  readonly address2?: string | null;
  readonly city?: string | null;
  readonly state?: string | null;
  readonly zipcode?: string | null;
  readonly latitude?: number | null;
  readonly longitude?: number | null;
  readonly prnCancellationPolicy?: string | null;
  readonly allowShiftCancellationForCandidate?: boolean | null;
  /** Hours of notice. */
  readonly candidatePRNShiftMinCancellationHrs?: number | null;
  readonly reasons?: readonly { readonly label: string }[] | null;
  readonly vmsId?: number | null;
  readonly prnHotlineMessage?: string | null;
  readonly prnHotlineNumber?: string | null;
  readonly autoBackfillShift?: boolean | null;
}

/** The words of a push about an order. */
export interface PrnShiftMessage {
  readonly shiftDate: string;
  readonly shift: string;
  readonly profession: string;
  readonly specialty: string;
  readonly client: string;
}

/** The dashboard's summary. */
export interface OrderCounts {
  readonly confirmedShiftList?: readonly ConfirmedShift[] | null;
}

export interface ConfirmedShift {
  readonly clientId: number;
  readonly clientName: string;
  readonly professionId: number;
  readonly specialtyId: number;
  readonly profession: string;
  readonly specialty: string;
  readonly state: string;
  readonly city: string;
  readonly shiftDate: string;
  readonly shiftName: string;
  /** "$1,020" */
  readonly estimatedPay?: string | null;
  /** 0 to 100 */
  readonly compliancePercent: number;
  readonly preferredClient?: boolean;
  readonly fileComplete?: boolean;
}

/** A shift of a list, as far as the actions with it read it. */
export interface ListedShift {
  readonly orderId: number;
  readonly orderCandidateId: number | null;
  readonly shiftId: number | undefined;
  readonly state?: string;
}

/** What a candidate signs to ask for an open shift. */
export interface ShiftRequestBody extends SignedConfirmation {
  readonly accept: true;
  readonly prnSubmittalStatus: null;
}

/** The signed answer to a facility's offer. */
export interface ShiftOfferDecision extends SignedConfirmation {
  readonly accept: boolean;
  readonly prnSubmittalStatus: 'CONFIRMED' | 'WITHDRAWN';
  readonly orderCandidateId: number | null;
  readonly orderId: number;
  /** Only when declining. */
  readonly reason?: string;
}

interface SignedConfirmation extends PrnConfirmTemplate {
  readonly date: string | null;
  readonly initials: string | null;
  readonly fullName: string | null;
  readonly offeringId: string;
  readonly subOfferingId: number | string | null;
  readonly shiftId: number | undefined;
  readonly hourlyPay: number | null;
  readonly payRateId: number | null;
}
