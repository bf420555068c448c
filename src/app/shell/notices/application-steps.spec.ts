/*
 * Checks applicationStep with one table: each row gives a subcategory, what is known of the
 * application now, and the expected step.
 */
import type { SubmittalCurrentStatus } from '@app/core/notices/notice';
import { type ApplicationStep, applicationStep } from './application-steps';

// Neighbouring rows differ in one thing. The same removal action leaves an offer at "application"
// but sends an interview to "suggestions", since actions count only for kinds that aren't offers.
// A null action ends at "application" before the closed job is looked at.
it.each<[string, Partial<SubmittalCurrentStatus> | undefined, ApplicationStep]>([
  ['OFFERED', undefined, 'application'],
  ['OFFERED', { submissionStatusCode: 'OFFERED' }, 'application'],
  ['OFFERED', { submissionStatusCode: 'OFFER_ACCEPTED' }, 'accepted'],
  ['OFFERED', { submissionStatusCode: 'OFFER_ACCEPTED_WITH_CONDITION' }, 'application'],
  ['MOBILE_EXTENSION_OFFER', { submissionStatusCode: 'WITHDRAWN' }, 'gone'],
  ['OFFERED', { submissionStatusCode: 'OFFER_DECLINED' }, 'gone'],
  ['OFFERED', { submissionStatusCode: 'OFFERED', jobStatus: 'CLOSED' }, 'gone'],
  ['OFFERED', { submittalStatusActionId: 'REMOVE_SUBMITTAL_FROM_SCREEN' }, 'application'],
  ['INTERVIEW', { submittalStatusActionId: 'REMOVE_SUBMITTAL_FROM_SCREEN' }, 'suggestions'],
  ['INTERVIEW', { submittalStatusActionId: 'NO_ACTION', jobStatus: 'CLOSED' }, 'gone'],
  ['INTERVIEW', { submittalStatusActionId: null, jobStatus: 'CLOSED' }, 'application'],
  ['DORMANT_SUBMITTAL', { submissionStatusCode: 'BOOKED' }, 'suggestions'],
  ['APPLICATION_SUBMITTED_TO_CLIENT_TODAY', undefined, 'submitted'],
])('%s about an application with %o leads to: %s', (subCategory, now, step) => {
  expect(applicationStep(subCategory, now)).toBe(step);
});
