import type { ApplicationAnswers, JobRequestDetails } from '../jobs/application-details.ts';
import type { JobPreferenceSaveRequest } from '../preference/job-preference.ts';

export interface PasswordChangeRequest {
  readonly newPassword: string;
  readonly oldPassword: string;
}

/** Who has begun to register. */
export interface RegisterLogRequest {
  readonly firstName: string;
  readonly lastName: string;
  readonly emailAddress: string;
  readonly phoneNumber: string;
}

/** A new candidate, with what the visitor chose before. */
export interface RegistrationRequest extends ApplicationAnswers {
  readonly firstName: string;
  readonly lastName: string;
  readonly zipCodeDataId: number | null;
  readonly emailAddress: string;
  /** "(555) 010-0199" */
  readonly phoneNumber: string;
  /** "+15550100199" */
  readonly unformattedPhoneNumber: string;
  readonly professionId: number;
  readonly specialtyIds: readonly (string | number)[];
  /** The states in which the person is licensed. */
  readonly locationIds: readonly (string | number)[] | null;
  readonly primarySpecialtyId: number;
  readonly jobTypeIds: readonly string[];
  readonly stateId: string | number | null;
  readonly workedOnTravelAssignment: boolean;
  /** From the text message; empty when the agency asks for none. */
  readonly verificationCode: string;
  readonly password: string;
  readonly qmrNewsletterSubscription: boolean;
  /** Jobs to apply to. */
  readonly jobIds: readonly (string | number)[] | null;
  readonly preferenceObject: JobPreferenceSaveRequest;
  readonly favouriteJobIds: readonly number[];
  readonly referralSourceId?: string | number;
  readonly referralName: string | null;
  readonly offeringId: string;
  readonly referrerId: number | null;
}

/** The answers that go with every application. */
export interface ApplicationDetailsRequest extends JobRequestDetails {
  /** The agency may apply for the candidate. */
  readonly autoSubmit?: boolean;
}

export interface SmsCodeRequest {
  /** "+15550100199" */
  readonly phoneNumber: string;
  readonly newOtpLength: true;
}
