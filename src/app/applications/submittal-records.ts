import type { JobPay } from '../core/jobs/job-record.ts';
import type { DeclineReason, OfferResponseStatus } from '../core/options.ts';

/** How far an application has come. */
export const SubmittalStatusCode = {
  /** Not taken up by the agency yet. */
  Open: 'OPEN',
  ApprovedBySalesRep: 'APPROVED_BY_SALES_REP',
  AwaitingApproval: 'AWAITING_APPROVAL',
  SubmittedToClient: 'SUBMITTED_TO_CLIENT',
  ProfileViewed: 'PROFILE_VIEWED',
  Interviewing: 'INTERVIEWING',
  OfferSent: 'OFFER_SENT',
  Offered: 'OFFERED',
} as const;
export type SubmittalStatusCode = (typeof SubmittalStatusCode)[keyof typeof SubmittalStatusCode];

/** One application, as the lists of applications carry it. Days are "YYYY-MM-DD", amounts US dollars. */
export interface SubmittalCard extends JobPay {
  readonly jobSubmittalId: number;
  readonly jobId: number;
  readonly statusCode?: string;
  /** The platform's own word for it. */
  readonly status?: string;
  /** An offer may be reviewed in the app. */
  readonly displayInMobile?: boolean;
  /** Another staffing company fills the job: the agency doesn't hear how far the application is. */
  readonly msp?: boolean;
  /** The facility may extend an offer without an interview. */
  readonly autoOffer?: boolean;
  /** The agency applied by itself. */
  readonly displayAutoSubmitBanner?: boolean;
  readonly topChoice?: boolean;
  readonly interviewFeedBackSubmitted?: boolean;
  /** The candidate's answer, if there is one. */
  readonly lastAction?: OfferResponseStatus | null;
  readonly note?: string | null;
  readonly noteType?: DeclineReason | null;
  readonly clientName?: string;
  readonly city?: string;
  readonly state?: string;
  readonly profession?: string;
  readonly specialty?: string;
  readonly jobTitle?: string;
  readonly appliedDate?: string | null;
  readonly submittedDate?: string | null;
  /** Hours a week. */
  readonly scheduledHours?: number | string;
  readonly latitude?: number | null;
  readonly longitude?: number | null;
}

/** The lists in which the applications of a job type come. */
export const submittalLists = ['offered', 'interviewed', 'submitted', 'appliedJobs'] as const;
export type SubmittalList = (typeof submittalLists)[number];

/** A list that is missing is empty. */
export interface SubmittalsReply extends Partial<
  Readonly<Record<SubmittalList, readonly SubmittalCard[] | null>>
> {
  /** 0 to 100 */
  readonly profilePercentage?: number;
  /** Offers are signed electronically. */
  readonly sertifiEnabled?: boolean;
  /** The agency's word on every offer. */
  readonly offerDetailsMessage?: string | null;
}

/** The candidate's job types, as the tabs of the list. Local and locums jobs share a code. */
export interface ApplicationJobTypeOption {
  readonly value: string;
  readonly label: string;
  readonly sortOrder: number;
}

type Money = number | string | null;

/** One offer with its contract. Days are "YYYY-MM-DD", amounts US dollars. */
export interface OfferDetails {
  readonly jobSubmittalId: number;
  readonly jobId: number;
  readonly dealSheetId?: number;
  /** The contract among the candidate's documents. */
  readonly credentialId?: number;
  readonly clientName?: string;
  readonly city?: string;
  readonly stateCode?: string;
  readonly submittedDate?: string | null;
  /** The candidate's answer; none while the offer is open. */
  readonly lastAction?: OfferResponseStatus | null;
  readonly actionDate?: string | null;
  readonly note?: string | null;
  readonly noteType?: DeclineReason | null;
  readonly signed?: boolean;
  /** The job has onboarding documents. */
  readonly validJobSubmittalId?: boolean;
  /** "Permanent" for staff jobs. */
  readonly jobType?: string;
  readonly profession?: string;
  readonly specialty?: string;
  readonly startDate?: string | null;
  readonly endDate?: string | null;
  readonly duration?: string | null;
  readonly shift?: string | null;
  /** As a text, shown after the shift. */
  readonly scheduledHours?: string | null;
  /** Hours a week. */
  readonly scheduledHrs_1?: number | null;
  readonly weeklyRate?: Money;
  readonly weeklyTakeHomeRevenue?: Money;
  readonly taxableHourlyPayRate?: Money;
  readonly travelAllowance?: Money;
  readonly displayOnCallPayMobileJob?: boolean;
  readonly displayGreaterThanFourtyPayRate?: boolean;
  readonly onCallRate?: Money;
  readonly callBackRate?: Money;
  readonly greaterThanFourtyPayRate?: Money;
  readonly holidayPayRate?: Money;
  readonly lodgingStipend?: Money;
  readonly mealStipend?: Money;
  readonly finalSalary?: Money;
  readonly finalHourly?: Money;
  readonly relocationPackage?: string | null;
  readonly signOnBonusDetails?: string | null;
  /** Days as "MM/DD/YYYY", parted by commas; or a word that there are none. */
  readonly timeOff?: string | null;
  readonly benefits?: string | null;
}

/** The candidate's answer to an offer, or the withdrawal of an application. */
export interface SubmittalActionRequest {
  readonly action: OfferResponseStatus;
  readonly noteType?: DeclineReason | null;
  /** The conditions, or the reason in words. */
  readonly note: string | null;
}

/** What the candidate says after an interview. */
export interface InterviewFeedbackRequest {
  readonly feedback: string | null;
  readonly action: 'YES' | 'YES_WITH_CONDITION' | 'NO';
  readonly noteType?: DeclineReason;
  readonly note?: string;
}

/** The same in agencies that don't ask for reasons. */
export interface SimpleInterviewFeedbackRequest {
  readonly note: string | null;
  readonly willAccept: boolean;
}

/** Moves the mark from one application to another; null: there was none, or there shall be none. */
export interface TopChoiceRequest {
  readonly oldJobSubmittalId: number | null;
  readonly oldTopChoice: false;
  readonly newJobSubmittalId: number | null;
  readonly newTopChoice: boolean;
}

export interface OnboardingDocument {
  readonly id?: number;
  /** "RIDER", "EA" and others: each kind is signed in its own way. */
  readonly type: string;
  readonly credentialId?: number;
  readonly credentialName: string;
  readonly signed: boolean;
  readonly sertifiLink?: string;
  readonly sertifiSignatureId?: string;
}

export interface OnboardingDocumentsReply {
  readonly onboardingDocumentMsg?: string;
  readonly onBoardingDocumentDetailsDTOS?: readonly OnboardingDocument[];
}

export interface SigningLink {
  readonly link: string;
  readonly sertifiSignatureId: string;
}

export interface SignatureIds {
  readonly ids: readonly string[];
}
