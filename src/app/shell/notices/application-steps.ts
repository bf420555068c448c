import type { SubmittalCurrentStatus } from '@app/core/notices/notice';
import { OfferResponseStatus } from '@app/core/options';

/** What a notification about an application leads to, as the application stands by now. */
export type ApplicationStep =
  /** Nothing has come of it: other jobs. */
  | 'suggestions'
  /** It is with the facility: jobs to try beside it. */
  | 'submitted'
  /** The offer was accepted before. */
  | 'accepted'
  /** The job is taken, or was refused. */
  | 'gone'
  | 'application';

const ENDED = [
  'WITHDRAWN',
  'SUBMITTED_REDIRECT',
  'SUBMITTED_DECLINED_BY_CLIENT',
  'SUBMITTED_CLIENT_DECLINED',
  'DORMANT_SUBMITTAL',
];

/** With conditions nothing is booked yet: they are the agency's to answer. */
const ACCEPTED = ['BOOKED', OfferResponseStatus.OFFER_ACCEPTED];

/** The app itself sends the second one. */
const REFUSED = ['OFFER_REJECTED', OfferResponseStatus.OFFER_DECLINED, 'WITHDRAWN'];

export const isOffer = (subCategory = ''): boolean =>
  ['OFFERED', 'MOBILE_EXTENSION_OFFER'].includes(subCategory);

/** Without `now` the notification names no application. */
export function applicationStep(
  subCategory: string,
  now: Partial<SubmittalCurrentStatus> = {},
): ApplicationStep {
  const { submissionStatusCode = '', jobStatus, submittalStatusActionId: action } = now;
  if (ENDED.includes(subCategory)) return 'suggestions';
  if (subCategory.includes('SUBMITTED_TO_CLIENT')) return 'submitted';
  if (!isOffer(subCategory)) {
    if (action === 'REMOVE_SUBMITTAL_FROM_SCREEN') return 'suggestions';
    if (action !== 'NO_ACTION') return 'application';
  }
  if (ACCEPTED.includes(submissionStatusCode)) return 'accepted';
  const isRefused = REFUSED.includes(submissionStatusCode);
  return isRefused || jobStatus === 'CLOSED' ? 'gone' : 'application';
}
