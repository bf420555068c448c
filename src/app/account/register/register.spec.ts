import {
  afterChoice,
  type CareerInfo,
  emptyRegistration,
  nameCase,
  typedNameCase,
} from './registration-form';
import { toDefaultAlert, toRegistrationRequest } from './registration-request';

const option = (value: string | number) => ({ value, label: String(value) });

const career: CareerInfo = {
  offerings: [option('NURSING')],
  professions: [option(1)],
  specialties: [option(13)],
  jobTypes: ['PERDIEM', 'TRAVEL'].map(option),
  hasTravelled: true,
  locationIds: [44],
  zipCode: { zipcodeDataId: 7, stateId: 44, city: 'Austin', zip: '78701', zipDataLabel: '' },
};
const registration = {
  ...emptyRegistration,
  general: { ...emptyRegistration.general, phoneNumber: '(512) 555-0142', referralId: '12' },
  career,
  access: { password: 'Sunrise12', confirmPassword: 'Sunrise12' },
};
const request = toRegistrationRequest(registration, {
  isReferral: false,
  qmrNewsletterSubscription: true,
  jobIds: [9],
  favouriteJobIds: [],
  preferenceObject: {},
  answers: { timeOffRequests: ['01/05/2027'], timeToContact: option('MORNING') },
});

it('registers with the answers that were given on the way to an application', () => {
  expect(request).toMatchObject({
    unformattedPhoneNumber: '+15125550142',
    professionId: 1,
    primarySpecialtyId: 13,
    stateId: 44,
    jobTypeIds: ['PERDIEM', 'TRAVEL'],
    timeOff: '["01/05/2027"]',
    bestTimeToContact: 'MORNING',
    // Only who was referred has a referrer.
    referrerId: null,
  });
});

it('begins with an alert for the leading type of job, which tells no password', () => {
  const daily = { ...option(2), code: 'DAILY' };
  const master = {
    orgStates: [option(5), option(44)],
    candidateJobAlertSchedulerFrequencies: [daily],
  };
  const alert = toDefaultAlert(request, career, master);
  expect(alert).toMatchObject({ frequencyId: 2, prnPreference: false });
  expect(alert?.candidateJobPreferenceDTO).toMatchObject({
    jobTypeIds: ['TRAVEL'],
    orgStateIds: [44],
  });
  expect(JSON.stringify(alert)).not.toContain('Sunrise12');
  expect(toDefaultAlert(request, career, {})).toBeUndefined();
});

it.each([
  ['another career', 'offerings', 'ALLIED', { professions: [], jobTypes: [], locationIds: [] }],
  ['the same career', 'offerings', 'NURSING', career],
  ['the same profession', 'professions', 1, career],
  ['another profession', 'professions', 2, { specialties: [], jobTypes: career.jobTypes }],
  ['only local jobs', 'jobTypes', 'LOCAL', { hasTravelled: false }],
] as const)('after %s keeps only what goes with it', (_, list, value, kept) => {
  const changed = afterChoice(career, list, [option(value)]);
  expect(changed).toMatchObject(kept);
  expect(changed.zipCode).toBe(career.zipCode);
});

it.each([
  ["mary-jane o'neil", "Mary-Jane O'neil"],
  ['JEAN-LUC', 'Jean-Luc'],
  ['mcDONALD', 'Mcdonald'],
  ['anne  marie', 'Anne  Marie'],
  ['smith--jones', 'Smith--jones'],
  ['', ''],
])('writes the name %o as %o', (typed, shown) => {
  expect(nameCase(typed)).toBe(shown);
});

it.each([
  ['O’Brien', 'O’Brien'],
  ['DeShawn McDonald', 'DeShawn McDonald'],
  ['mary-jane', 'Mary-Jane'],
  ['JEAN-LUC', 'Jean-Luc'],
])('takes the name %o letter by letter, and ends with %o', (typed, shown) => {
  const written = Array.from(typed).reduce((text, letter) => typedNameCase(text + letter), '');
  expect(nameCase(written)).toBe(shown);
});
