import type { SelectOption } from '@app/core/select-option';
import type { TypedPlaceRow } from '@app/core/profile/place-rules';

type Options = readonly SelectOption[];
type Value = SelectOption['value'];

/** Step 1: who somebody is, and who has sent them. */
export interface GeneralInfo {
  readonly firstName: string;
  readonly lastName: string;
  readonly emailAddress: string;
  /** "(555) 010-0199" */
  readonly phoneNumber: string;
  /** From the text message. */
  readonly verificationCode: string;
  /** How the person heard of the agency. */
  readonly referralSource: Value | null;
  readonly referralId: string;
  /** The friend is known by name only. */
  readonly hasNoReferralId: boolean;
  readonly referralName: string;
}

/** Step 2: what somebody does, and looks for. */
export interface CareerInfo {
  readonly offerings: Options;
  readonly professions: Options;
  readonly specialties: Options;
  readonly jobTypes: Options;
  /** "Have you previously completed a travel contract?" */
  readonly hasTravelled: boolean;
  /** States in which a provider is licensed. */
  readonly locationIds: readonly Value[];
  readonly zipCode: TypedPlaceRow | null;
}

/** Step 3. It is kept nowhere but in the open page. */
export interface NewPassword {
  readonly password: string;
  readonly confirmPassword: string;
}

export interface Registration {
  readonly general: GeneralInfo;
  readonly career: CareerInfo;
  readonly access: NewPassword;
}

export const emptyRegistration: Registration = {
  general: {
    firstName: '',
    lastName: '',
    emailAddress: '',
    phoneNumber: '',
    verificationCode: '',
    referralSource: null,
    referralId: '',
    hasNoReferralId: false,
    referralName: '',
  },
  career: {
    offerings: [],
    professions: [],
    specialties: [],
    jobTypes: [],
    hasTravelled: false,
    locationIds: [],
    zipCode: null,
  },
  access: { password: '', confirmPassword: '' },
};

/** Query of the page. */
export interface RegisterQuery {
  /** Where the person came from: "job" and "shift" when an application waits there. */
  readonly goto?: string;
  /** The person came to register, not to apply. */
  readonly refer?: string;
  readonly referralId?: string;
  readonly step?: string;
}
