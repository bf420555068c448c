import { JobType } from '@app/core/options';
import { type SubmittalCard, SubmittalStatusCode } from '../submittal-records';

/** The facility may still extend an offer without having met the candidate. */
export function checkForAutoOffer({ jobTypeId, autoOffer, statusCode }: SubmittalCard): boolean {
  const isContract = jobTypeId === JobType.Local || jobTypeId === JobType.Travel;
  return isContract && autoOffer === true && statusCode !== SubmittalStatusCode.Interviewing;
}

/** Only the candidate knows whether the interview has taken place. */
export function verifyInterviewed({ statusCode, autoOffer, msp }: SubmittalCard): boolean {
  const isWithFacility =
    statusCode === SubmittalStatusCode.ApprovedBySalesRep ||
    statusCode === SubmittalStatusCode.SubmittedToClient;
  return isWithFacility && !autoOffer && !msp;
}
