import type { DeclineReason, OfferResponseStatus } from '../options.ts';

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

/** Where an application stands right now. */
export interface SubmittalCurrentStatus {
  readonly submissionStatusCode: string;
  readonly previousStatusCode?: string | null;
  readonly displayInMobile?: boolean;
  /** "CLOSED" when the job is gone. */
  readonly jobStatus?: string | null;
  readonly submittalStatusActionId?: 'NO_ACTION' | 'REMOVE_SUBMITTAL_FROM_SCREEN' | null;
}
