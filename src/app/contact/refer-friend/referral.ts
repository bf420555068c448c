/*
 * Describes the referral form from its empty start to the request that is sent. NO_REFERRAL is the
 * start value, referralRules checks the same shape while it is filled in, and toReferralRequest
 * flattens the two branches, friend and referrer, into the fields of the API.
 */
import { disabled, schema, type SchemaPathTree } from '@angular/forms/signals';
import { anyEmailRules, emailRules } from '@app/account/email-rules';
import type { ReferralRequest } from '@app/core/api/contact-records';
import { requireAnswer } from '@app/core/forms/form-rules';
import type { OptionList } from '@app/core/preference/job-preference';

/** Who is recommended, and by whom. */
interface Referral {
  readonly friend: {
    readonly firstName: string;
    readonly lastName: string;
    readonly phone: string;
    readonly email: string;
    readonly professions: OptionList;
    readonly specialties: OptionList;
    readonly notifyFriend: boolean;
  };
  readonly referrer: {
    readonly firstName: string;
    readonly lastName: string;
    readonly email: string;
  };
}

/**
 * Both lists start empty, so the specialties are disabled at first.
 */
export const NO_REFERRAL: Referral = {
  friend: {
    firstName: '',
    lastName: '',
    phone: '',
    email: '',
    professions: [],
    specialties: [],
    notifyFriend: true,
  },
  referrer: { firstName: '', lastName: '', email: '' },
};

export const referralRules = schema<Referral>(({ friend, referrer }) => {
  nameRules(friend);
  anyEmailRules(friend.email);
  requireAnswer(friend.professions, { message: 'Select at least one profession.' });
  // A text disables the field and serves as the reason; false enables it. With no profession the
  // length is 0 and the text comes back, with one it is 1 and the result is false.
  disabled(friend.specialties, {
    when: ({ valueOf }) => !valueOf(friend.professions)?.length && 'Choose a profession first',
  });
  nameRules(referrer);
  emailRules(referrer.email);
});

/**
 * Asks only for the two name fields, which lets friend and referrer share it.
 */
function nameRules(
  path: SchemaPathTree<{ readonly firstName: string; readonly lastName: string }>,
): void {
  requireAnswer(path.firstName);
  requireAnswer(path.lastName);
}

export function toReferralRequest(
  { friend, referrer }: Referral,
  candidateId: number | null,
): ReferralRequest {
  // Keeps the values and drops the labels; a missing list becomes an empty one.
  const ids = (options: OptionList) => (options ?? []).map(({ value }) => value);
  // The phone keeps only digits and plus signs: "+1 (555) 010-0199" goes out as "+15550100199".
  return {
    referredFirstName: friend.firstName,
    referredLastName: friend.lastName,
    referredPhone: friend.phone.replace(/[^+\d]/g, ''),
    referredEmail: friend.email,
    referredByFirstName: referrer.firstName,
    referredByEmail: referrer.email,
    referredByLastName: referrer.lastName,
    professionIds: ids(friend.professions),
    specialtyIds: ids(friend.specialties),
    notifyFriend: friend.notifyFriend,
    candidateId,
  };
}
