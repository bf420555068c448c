import {
  type SchemaPathTree,
  disabled,
  maxLength,
  readonly,
  schema,
  validate,
} from '@angular/forms/signals';
import { requireAnswer, requirePattern } from '@app/core/forms/form-rules';
import { ConditionalLabelChangePipe } from '@app/ui/pipes/conditional-label-change.pipe';
import { emailRules } from '../email-rules';
import { newPasswordRules } from '../password-rules';
import { hasOnlyStaffJobs, needsLicence } from './registration-career';
import type { CareerInfo, Registration } from './registration';

/** What the rules need to know beside what is typed. */
export interface RegistrationFacts {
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
  /** Nobody can tell yet whether the account has been made. */
  readonly isInDoubt: () => boolean;
}

export const registrationRules = (facts: RegistrationFacts) =>
  schema<Registration>((path) => {
    const { general, career, access } = path;
    generalRules(general, facts);
    careerRules(career);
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
  requirePattern(path.phoneNumber, /^[^+]/, 'Please enter a US or Canadian number.');
  // No area code begins otherwise; no code could be sent there.
  requirePattern(path.phoneNumber, /^\([2-9]/, 'Please check the area code.');
  requireAnswer(path.verificationCode, { when: () => needsCode() && isCodeSent() });
  // Its field comes with the message: until then the number is what is missing.
  validate(path.verificationCode, ({ value }) =>
    value() || !needsCode() || isCodeSent()
      ? undefined
      : { kind: 'unsent', message: 'Your phone number needs a verification code.' },
  );
  maxLength(path.verificationCode, 10);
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

function careerRules(path: SchemaPathTree<Registration['career']>): void {
  requireAnswer(path.offerings);
  disabled(path.jobTypes, {
    when: ({ value, valueOf }) => hasOnlyStaffJobs(valueOf(path)) && value().length > 0,
  });
  requireAnswer(path.professions, {
    message: ({ valueOf }) => inWordsOf(valueOf(path), 'Select at least one profession.'),
  });
  requireAnswer(path.specialties, {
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
