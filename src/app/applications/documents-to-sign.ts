import type { JobCalls } from '@app/jobs/job-calls';
import { catchError, of, switchMap } from 'rxjs';
import type { OfferDetails } from './submittal-records';

/** All that an offer asks to sign, and what of it is signed. */
export const documentsToSign = (
  jobs: JobCalls,
  { jobId, jobSubmittalId }: Pick<OfferDetails, 'jobId' | 'jobSubmittalId'>,
): ReturnType<JobCalls['getOnboardingDocuments']> =>
  // Brings the documents up to date; without it they are those of the last time.
  jobs.saveCandidateCertAndCreds().pipe(
    catchError(() => of(null)),
    switchMap(() => jobs.getOnboardingDocuments(jobId, jobSubmittalId)),
  );
