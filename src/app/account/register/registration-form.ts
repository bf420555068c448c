import { disabled, readonly, schema, type SchemaPathTree, validate } from '@angular/forms/signals';
import { isProvider } from '@app/core/calculations';
import { requireAnswer, requirePattern } from '@app/core/forms/form-rules';
import { JobType } from '@app/core/options';
import type { TypedPlaceRow } from '@app/core/profile/place-rules';
import type { SelectOption } from '@app/core/select-option';
import { ConditionalLabelChangePipe } from '@app/ui/pipes/conditional-label-change.pipe';
import { emailRules } from '../email-rules';
import { newPasswordRules } from '../password-rules';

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
interface NewPassword {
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

/** What is chosen in step 2 from lists that depend on each other, from the top down. */
export type CareerList = 'offerings' | 'professions' | 'specialties' | 'jobTypes';

/** Both careers of providers are bound to states. */
export const needsLicence = ({ offerings }: CareerInfo): boolean => isProvider(offerings[0]?.value);

/** Non-clinical careers have staff jobs only. */
export const hasOnlyStaffJobs = ({ offerings }: CareerInfo): boolean =>
  offerings[0]?.value === 'NONCLINICAL';

export const hasTravel = (jobTypes: Options): boolean =>
  jobTypes.some(({ value }) => value === JobType.Travel);

/** The career after a new choice, without what belonged to the former one. */
export function afterChoice(career: CareerInfo, list: CareerList, chosen: Options): CareerInfo {
  switch (list) {
    case 'offerings':
      if (chosen[0]?.value === career.offerings[0]?.value) return career;
      return { ...emptyRegistration.career, offerings: chosen, zipCode: career.zipCode };
    case 'professions':
      if (chosen[0]?.value === career.professions[0]?.value) return career;
      return {
        ...career,
        professions: chosen,
        specialties: [],
        locationIds: chosen.length > 0 ? career.locationIds : [],
      };
    case 'jobTypes':
      return {
        ...career,
        jobTypes: chosen,
        hasTravelled: career.hasTravelled && hasTravel(chosen),
      };
    case 'specialties':
      return { ...career, specialties: chosen };
  }
}

/**
 * "mary-jane O'NEIL" → "Mary-Jane O'neil": each word, and each part of a double name, begins with a capital. Whoever
 * writes "O'Neil" or "DeShawn" means it.
 */
export function nameCase(text: string): string {
  const words = text
    .split(' ')
    .map((word) =>
      /^\p{Lu}.*\p{Ll}/u.test(word)
        ? word
        : word.charAt(0).toUpperCase() + word.slice(1).toLowerCase(),
    )
    .join(' ');
  // After two hyphens in a row the letter stays small: the first one takes the second with it.
  return words.replace(/(^|[\s-])(\S)/g, (_, before: string, letter: string) => {
    return before + letter.toUpperCase();
  });
}

/** While it is typed, nobody can tell whether "O'N" goes on as "O'Neil" or as "O'NEIL". */
export const typedNameCase = (text: string): string =>
  text
    .split(' ')
    .map((word) => (word === word.toUpperCase() ? word : nameCase(word)))
    .join(' ');

/** What the rules need to know beside what is typed. */
interface RegistrationFacts {
  /** The agency asks for a code by text message. */
  readonly needsCode: () => boolean;
  readonly isCodeSent: () => boolean;
  /** Somebody has an account with this address. */
  readonly takenEmail: () => string | undefined;
  readonly isReferral: () => boolean;
  readonly isReferrerFixed: () => boolean;
  /** The friend is found: their name is known. */
  readonly hasReferrer: () => boolean;
  /** Nobody has this registration id. */
  readonly unknownReferralId: () => string | undefined;
  /** Some professions have no specialty to choose. */
  readonly hasSpecialties: () => boolean;
  /** Nobody can tell yet whether the account has been made. */
  readonly isInDoubt: () => boolean;
}

export const registrationRules = (facts: RegistrationFacts) =>
  schema<Registration>((path) => {
    const { general, career, access } = path;
    generalRules(general, facts);
    careerRules(career, facts);
    newPasswordRules(access.password, access.confirmPassword);
    // An account that has arrived keeps the password with which it was sent.
    readonly(path, { when: facts.isInDoubt });
  });

function generalRules(
  path: SchemaPathTree<Registration['general']>,
  facts: RegistrationFacts,
): void {
  const { needsCode, isCodeSent, takenEmail, isReferral, hasReferrer, unknownReferralId } = facts;
  requireAnswer(path.firstName);
  requireAnswer(path.lastName);
  emailRules(path.emailAddress);
  validate(path.emailAddress, ({ value }) =>
    value() && value() === takenEmail()
      ? { kind: 'taken', message: 'Email already exists.' }
      : undefined,
  );
  requireAnswer(path.phoneNumber);
  requirePattern(path.phoneNumber, /^[^+0]/, 'Please enter a US or Canadian number.');
  // No area code begins otherwise; no code could be sent there.
  requirePattern(path.phoneNumber, /^\([2-9]/, 'Please check the area code.');
  requireAnswer(path.verificationCode, { when: () => needsCode() && isCodeSent() });
  // Its field comes with the message: until then the number is what is missing.
  validate(path.verificationCode, ({ value }) =>
    value() || !needsCode() || isCodeSent()
      ? undefined
      : { kind: 'unsent', message: 'Your phone number needs a verification code.' },
  );
  requirePattern(path.verificationCode, /^.{1,10}$/, 'Please enter the code alone.');
  requireAnswer(path.referralSource);
  readonly(path.referralSource, { when: facts.isReferrerFixed });
  readonly(path.referralName, { when: facts.isReferrerFixed });
  requireAnswer(path.referralName, {
    when: ({ valueOf }) => isReferral() && valueOf(path.hasNoReferralId),
  });
  const asksForId = (hasNoId: boolean) => isReferral() && !hasNoId && !hasReferrer();
  requireAnswer(path.referralId, {
    when: ({ valueOf }) => asksForId(valueOf(path.hasNoReferralId)),
  });
  validate(path.referralId, ({ value, valueOf }) => {
    if (!value() || !asksForId(valueOf(path.hasNoReferralId))) return undefined;
    const isUnknown = value() === unknownReferralId();
    // Until the friend is found the step is incomplete, but nothing is wrong yet.
    return { kind: 'referral', message: isUnknown ? 'Registration ID is invalid.' : '' };
  });
}

function careerRules(
  path: SchemaPathTree<Registration['career']>,
  { hasSpecialties }: RegistrationFacts,
): void {
  requireAnswer(path.offerings);
  disabled(path.jobTypes, {
    when: ({ value, valueOf }) => hasOnlyStaffJobs(valueOf(path)) && value().length > 0,
  });
  requireAnswer(path.professions, {
    message: ({ valueOf }) => inWordsOf(valueOf(path), 'Select at least one profession.'),
  });
  requireAnswer(path.specialties, {
    when: hasSpecialties,
    message: ({ valueOf }) => inWordsOf(valueOf(path), 'Select at least one specialty.'),
  });
  requireAnswer(path.jobTypes, { message: 'Select at least one preference.' });
  requireAnswer(path.locationIds, {
    when: ({ valueOf }) => needsLicence(valueOf(path)),
    message: 'Select at least one location.',
  });
  requireAnswer(path.zipCode);
}

const labels = new ConditionalLabelChangePipe();

/** Physicians choose a specialty where others choose a profession. */
const inWordsOf = ({ offerings }: CareerInfo, message: string): string =>
  labels.transform(message, String(offerings[0]?.value));
