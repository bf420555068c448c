import type { RegisterLogRequest, RegistrationRequest } from '@app/core/api/account-records';
import type { ReferralRequest, Referrer } from '@app/core/api/contact-records';
import { type JobRequestDetails, toApplicationAnswers } from '@app/core/jobs/application-details';
import type { JobPreferenceSaveRequest } from '@app/core/preference/job-preference';
import type { SelectOption } from '@app/core/select-option';
import type { GeneralInfo, Registration } from './registration';

/** What the registration carries beside the three steps. */
export interface RegistrationExtras {
  readonly isReferral: boolean;
  readonly qmrNewsletterSubscription: boolean;
  /** Jobs to apply for; none when the person came only to register. */
  readonly jobIds: readonly number[] | null;
  readonly favouriteJobIds: readonly number[];
  readonly preferenceObject: JobPreferenceSaveRequest;
  /** Given before, on the way to an application. */
  readonly answers: JobRequestDetails | undefined;
}

const valuesOf = (options: readonly SelectOption[]) => options.map(({ value }) => value);

/** "+15550100199" */
export const dialled = (phoneNumber: string): string => `+1${phoneNumber.replace(/\D/g, '')}`;

export function toRegistrationRequest(
  { general, career, access }: Registration,
  { isReferral, answers, ...extras }: RegistrationExtras,
): RegistrationRequest {
  const specialtyIds = valuesOf(career.specialties);
  const referrerId = isReferral ? Number.parseInt(general.referralId, 10) : NaN;
  return {
    ...extras,
    ...toApplicationAnswers(answers),
    firstName: general.firstName.trim(),
    lastName: general.lastName.trim(),
    zipCodeDataId: career.zipCode?.zipcodeDataId ?? null,
    emailAddress: general.emailAddress,
    phoneNumber: general.phoneNumber,
    unformattedPhoneNumber: dialled(general.phoneNumber),
    professionId: Number(career.professions[0]?.value),
    specialtyIds,
    locationIds: career.locationIds.length > 0 ? career.locationIds : null,
    primarySpecialtyId: Number(specialtyIds[0]),
    jobTypeIds: valuesOf(career.jobTypes).map(String),
    stateId: career.zipCode?.stateId ?? null,
    workedOnTravelAssignment: career.hasTravelled,
    verificationCode: general.verificationCode,
    password: access.password,
    ...(general.referralSource !== null && { referralSourceId: general.referralSource }),
    referralName: (isReferral && general.referralName) || null,
    offeringId: String(career.offerings[0]?.value),
    referrerId: Number.isNaN(referrerId) ? null : referrerId,
  };
}

export function toRegisterLog(general: GeneralInfo): RegisterLogRequest {
  const { firstName, lastName, emailAddress, phoneNumber } = general;
  return { firstName, lastName, emailAddress, phoneNumber: dialled(phoneNumber) };
}

/** Tells the friend who has sent somebody. */
export function toReferral(
  { general, career }: Registration,
  { firstName = '', lastName = '', email = '' }: Referrer,
): ReferralRequest {
  return {
    referredFirstName: general.firstName,
    referredLastName: general.lastName,
    referredPhone: general.phoneNumber,
    referredEmail: general.emailAddress,
    referredByFirstName: firstName,
    referredByEmail: email,
    referredByLastName: lastName,
    professionIds: valuesOf(career.professions),
    specialtyIds: valuesOf(career.specialties),
    notifyFriend: true,
    candidateId: general.referralId,
  };
}
