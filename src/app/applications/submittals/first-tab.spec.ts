import { type Arrival, filterOf, firstChoice } from './first-tab';

const options = [
  { value: 'PERDIEM', label: 'PRN', sortOrder: 3 },
  { value: 'LOCAL', label: 'Local', sortOrder: 2 },
  { value: 'LOCAL', label: 'Locums', sortOrder: 2 },
];
const back = { profileProgressBar: 'SubmittalProgressBarToProfile' } as const;

it.each<[string, Partial<Arrival>, string]>([
  ['the main job type', {}, 'PERDIEM PRN null'],
  ['travel jobs without any', { options: [] }, 'TRAVEL undefined null'],
  ['staff jobs for a provider', { offeringId: 'ADVANCE_PRACTICE' }, 'PERM undefined null'],
  [
    'the offers that the home screen names',
    { navigation: { routeFrom: 'offered', jobTypeId: 'LOCAL', label: 'Locums' } },
    'LOCAL Locums offered',
  ],
  [
    'the offers of a physician, however the home screen names them',
    {
      options: [{ value: 'LOCAL', label: 'Locums', sortOrder: 2 }],
      offeringId: 'PHYS_ADV_PRACTICE',
      navigation: { routeFrom: 'offered', jobTypeId: 'LOCAL', label: 'Local' },
    },
    'LOCAL Locums offered',
  ],
  [
    'offers, when nobody says of which job type',
    { navigation: { routeFrom: 'offered' } },
    'TRAVEL undefined offered',
  ],
  ['cleared facilities', { navigation: { routeFrom: 'approved' } }, 'PERDIEM PRN cleared'],
  [
    'what was left for the profile',
    { navigation: back, leftChoice: { jobTypeSelected: 'LOCAL', filterSelected: 'submitted' } },
    'LOCAL Local submitted',
  ],
])('the list begins with %s', (_, arrival, shown) => {
  const { tab, filter } = firstChoice({ options, offeringId: 'NURSING', ...arrival });
  expect(`${tab.value} ${tab.label} ${filter}`).toBe(shown);
});

it.each([
  ['offered', { submissionStatusCode: 'OFFER_SENT', displayInMobile: true }],
  ['offered', { submissionStatusCode: 'OFFER_ACCEPTED_WITH_CONDITION', displayInMobile: true }],
  ['interviewed', { submissionStatusCode: 'INTERVIEWING' }],
  ['interviewed', { submissionStatusCode: 'OFFERED', previousStatusCode: 'INTERVIEWING' }],
  ['submitted', { submissionStatusCode: 'OFFERED', previousStatusCode: 'SUBMITTED_TO_CLIENT' }],
  ['submitted', undefined],
])('a notification shows the %s applications for the status %o', (filter, status) => {
  expect(filterOf({ status })).toBe(filter);
});
