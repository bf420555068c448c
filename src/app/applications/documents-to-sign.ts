import type { JobService } from '@app/jobs/job.service';
import { catchError, of, switchMap } from 'rxjs';
import type { OfferDetails } from './submittal-records';

/** All that an offer asks to sign, and what of it is signed. */
export const documentsToSign = (
  jobs: JobService,
  { jobId, jobSubmittalId }: Pick<OfferDetails, 'jobId' | 'jobSubmittalId'>,
): ReturnType<JobService['getOnboardingDocuments']> =>
  // Brings the documents up to date; without it they are those of the last time.
  jobs.saveCandidateCertAndCreds().pipe(
    catchError(() => of(null)),
    switchMap(() => jobs.getOnboardingDocuments(jobId, jobSubmittalId)),
  );
