import type { DeclineReason, OfferResponseStatus } from '../../src/app/core/options.ts';
import { day } from './dates.ts';

/** What has to be signed before an offer is accepted. */
export interface OfferDocument {
  readonly id: number;
  readonly credentialId: number;
  /** "RIDER" is the contract itself. */
  readonly type: 'RIDER' | 'EA' | 'CANDIDATE_CREDENTIAL';
  readonly credentialName: string;
  /** Of the signature that was asked for. */
  sertifiSignatureId?: string;
}

/** An application to a job. */
export interface Submittal {
  readonly jobSubmittalId: number;
  readonly jobId: number;
  submissionStatusCode: string;
  previousStatusCode?: string;
  submittalStatusActionId: 'NO_ACTION' | 'REMOVE_SUBMITTAL_FROM_SCREEN';
  /** "YYYY-MM-DD" */
  readonly appliedDate?: string;
  readonly submittedDate?: string;
  /** Another staffing company fills the job. */
  readonly msp?: boolean;
  readonly autoOffer?: boolean;
  /** The agency applied by itself. */
  readonly displayAutoSubmitBanner?: boolean;
  topChoice?: boolean;
  /** What the candidate told with the application. */
  readonly answers?: object;
  /** The chosen pay package. */
  payPackage?: object;
  /** The answers after an interview. */
  interview?: object;
  /** The first is the contract. More than one are signed on a page of their own. */
  readonly documents?: readonly OfferDocument[];
  readonly timeOff?: string;
  /** The answer to an offer, or the withdrawal. */
  lastAction?: OfferResponseStatus;
  actionDate?: string;
  note?: string | null;
  noteType?: DeclineReason | null;
}

const shown = (date: string) => date.replace(/(\d+)-(\d+)-(\d+)/, '$2/$3/$1');

const contract = (jobSubmittalId: number): OfferDocument => ({
  id: jobSubmittalId * 10,
  credentialId: jobSubmittalId * 10,
  type: 'RIDER',
  credentialName: 'Assignment Contract',
});

function submittal(
  jobSubmittalId: number,
  jobId: number,
  submissionStatusCode: string,
  more: Partial<Submittal> = {},
): Submittal {
  return {
    jobSubmittalId,
    jobId,
    submissionStatusCode,
    submittalStatusActionId: 'NO_ACTION',
    submittedDate: day(-6),
    ...more,
  };
}

/** Every station of an application, two offers to sign and one that is accepted by a tap. */
export const travelSubmittals = (): Submittal[] => [
  submittal(8002, 9147, 'OFFERED', {
    submittedDate: day(-1),
    documents: [contract(8002)],
    timeOff: [60, 58, 59, 75].map((days) => shown(day(days))).join(','),
  }),
  submittal(8003, 9080, 'SUBMITTED_TO_CLIENT'),
  submittal(8004, 9012, 'OFFER_SENT', {
    submittedDate: day(-2),
    documents: [
      contract(8004),
      {
        id: 80_041,
        credentialId: 80_041,
        type: 'CANDIDATE_CREDENTIAL',
        credentialName: 'Confidentiality Agreement',
      },
    ],
  }),
  submittal(8005, 9063, 'APPROVED_BY_SALES_REP', { topChoice: true }),
  submittal(8006, 9105, 'INTERVIEWING', { submittedDate: day(-12) }),
  submittal(8007, 9097, 'OPEN', { appliedDate: day(-2), displayAutoSubmitBanner: true }),
  submittal(8008, 9048, 'SUBMITTED_TO_CLIENT', { msp: true }),
  submittal(8009, 9153, 'SUBMITTED_TO_CLIENT', { autoOffer: true }),
  submittal(8010, 9206, 'OFFERED', { submittedDate: day(-3) }),
];

/** An offer for a locums job, and an application to another. */
export const physicianSubmittals = (): Submittal[] => [
  submittal(8020, 9353, 'OFFERED', { submittedDate: day(-1), documents: [contract(8020)] }),
  submittal(8021, 9355, 'SUBMITTED_TO_CLIENT'),
];
