import type { SelectOption } from '../select-option.ts';

export interface ContactPerson {
  readonly name: string;
  readonly email: string;
  readonly phone: string;
}

/** How to reach the agency; its people only for those whom they look after. */
export interface ContactDetails {
  readonly recruiter?: ContactPerson | null;
  readonly specialist?: ContactPerson | null;
  readonly phone: string;
  readonly contactUsMessage?: string | null;
}

export interface ContactRequest {
  readonly firstName: string;
  readonly lastName: string;
  readonly phone: string;
  readonly email: string;
  readonly details: string;
}

export interface ReferralTagLine {
  readonly tagLine?: string | null;
  /** Goes before the link when it is shared. */
  readonly qrCodeMessage?: string | null;
}

export interface ReferralRequest {
  readonly referredFirstName: string;
  readonly referredLastName: string;
  readonly referredPhone: string;
  readonly referredEmail: string;
  readonly referredByFirstName: string;
  readonly referredByEmail: string;
  readonly referredByLastName: string;
  readonly professionIds: readonly SelectOption['value'][];
  readonly specialtyIds: readonly SelectOption['value'][];
  readonly notifyFriend: boolean;
  /** Who refers; null for a visitor. */
  readonly candidateId: number | string | null;
}

/** Who has sent a referral link. */
export interface Referrer {
  readonly firstName?: string;
  readonly lastName?: string;
  readonly email?: string;
}

export interface FeedbackQuestion {
  readonly question: string;
  /** "rating", "pros", "cons" or "improvement"; another one is a mere heading. */
  readonly questionType: string;
  readonly options?: readonly string[] | null;
}

export interface FeedbackRequest {
  /** "APP", "FACILITY" or "AGENCY" */
  readonly feedbackType: string;
  /** The facility; absent for the app and the agency. */
  readonly clientId?: SelectOption['value'];
  readonly label?: string;
  /** 1 to 5 */
  readonly rating?: number;
  /** The chosen options, joined by ", ". */
  readonly pros: string;
  readonly cons: string;
  readonly improvement: string;
  readonly candidateId: number;
}
