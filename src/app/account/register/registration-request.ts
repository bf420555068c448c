import type { RegisterLogRequest, RegistrationRequest } from '@app/core/api/account-records';
import type { ReferralRequest, Referrer } from '@app/core/api/contact-records';
import { type JobRequestDetails, toApplicationAnswers } from '@app/core/jobs/application-details';
import { JobType } from '@app/core/options';
import type { JobPreferenceSaveRequest } from '@app/core/preference/job-preference';
import { isSameId } from '@app/core/same-id';
import { type SelectOption, ticked } from '@app/core/select-option';
import type { JobAlertRequest } from '@app/search/job-alert-records';
import type { RegistrationFilters } from '@app/search/job-filters';
import type { CareerInfo, GeneralInfo, Registration } from './registration-form';

const ALERT_NAME = 'Default Search';
const order: readonly unknown[] = [JobType.Travel, JobType.PerDiem, JobType.Local, JobType.Staff];

/** The job alert with which every new candidate begins: daily news of the first type of job chosen. */
export function toDefaultAlert(
  request: RegistrationRequest,
  career: CareerInfo,
  master: RegistrationFilters,
): JobAlertRequest | undefined {
  const frequency = master.candidateJobAlertSchedulerFrequencies?.find(
    ({ code }) => code === 'DAILY',
  );
  // An alert without a frequency is none that the platform takes.
  if (!frequency) return undefined;
  const leading = order.find((type) => career.jobTypes.some(({ value }) => value === type));
  const jobTypes = career.jobTypes.filter(({ value }) => value === leading);
  const home = (master.orgStates ?? []).filter(({ value }) => isSameId(value, request.stateId));
  const common = {
    alertName: ALERT_NAME,
    frequencyId: Number(frequency.value),
    active: true,
    prnPreference: leading === JobType.PerDiem,
  };
  return {
    ...common,
    candidateJobPreferenceDTO: toCriteria(request, career, jobTypes),
    searchRequest: JSON.stringify({
      ...toSearch(career, jobTypes),
      orgStates: ticked(home),
      candidateJobAlertSchedulerFrequencies: ticked([frequency]),
      ...common,
      selectedType: 'city',
    }),
  };
}

/** Only these fields: the request holds a password, and alerts are told to others. */
function toCriteria(
  { professionId, specialtyIds, stateId }: RegistrationRequest,
  { offerings }: CareerInfo,
  jobTypes: readonly SelectOption[],
): JobAlertRequest['candidateJobPreferenceDTO'] {
  return {
    professionIds: [professionId],
    specialtyIds,
    shiftIds: [],
    shiftTypeIds: [],
    offeringIds: offerings.map(({ value }) => value),
    jobTypeIds: jobTypes.map(({ value }) => value),
    orgStateIds: stateId === null ? [] : [stateId],
    startDate: null,
    jobDuration: [],
    scheduledHours: [],
    hospitalSize: [],
    traumaLevelIds: [],
    chartingIds: [],
    weeklyPay: null,
    relocation: true,
    signOn: null,
    cityName: null,
    zipCodeDataId: null,
    distanceZipcode: null,
    firstTimeTraveler: null,
    clientNames: [],
  };
}

function toSearch(career: CareerInfo, jobTypes: readonly SelectOption[]) {
  const { offerings, professions, specialties } = career;
  return {
    offerings,
    professions,
    specialties,
    jobTypes,
    addressData: [],
    shifts: [],
    scheduledHours: [],
    contractLength: [],
    hospitalSize: [],
    traumaLevel: [],
    charting: [],
    jobStartDate: null,
    weeklyPay: null,
    relocation: false,
    signOn: false,
    cityName: null,
    zipCodeDataId: null,
    firstTimeTraveler: false,
    radius: null,
    shiftTypes: [],
    clients: [],
    clientNames: [],
  };
}

/** What the registration carries beside the three steps. */
interface RegistrationExtras {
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
    // Copied from a message, it brings blanks along.
    verificationCode: general.verificationCode.replace(/\s/g, ''),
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
