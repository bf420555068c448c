import { filterOf } from './push-hand-over';

it.each([
  ['offered', { submissionStatusCode: 'OFFER_SENT', displayInMobile: true }],
  ['interviewed', { submissionStatusCode: 'INTERVIEWING' }],
  ['interviewed', { submissionStatusCode: 'OFFERED', previousStatusCode: 'INTERVIEWING' }],
  ['submitted', { submissionStatusCode: 'OFFERED', previousStatusCode: 'SUBMITTED_TO_CLIENT' }],
  ['submitted', undefined],
])('a notification shows the %s applications for the status %o', (filter, status) => {
  expect(filterOf({ status })).toBe(filter);
});
