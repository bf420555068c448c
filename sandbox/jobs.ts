import type { JobSearchRequest } from '../src/app/core/job-preference.ts';
import type { Job } from './data/jobs.ts';
import { type Call, type Routes, found } from './service.ts';

/** Whether a list of criteria lets the value pass; an empty one doesn't count. */
export const meets = (wanted: readonly unknown[] | undefined, value: unknown) =>
  !wanted?.length || wanted.includes(value);

/** Jobs that a search finds; criteria that it leaves empty don't count. */
export function matching(jobs: readonly Job[], search: JobSearchRequest): Job[] {
  return jobs.filter(
    (job) =>
      meets(search.offeringIds, job.offeringId) &&
      meets(search.professionIds, job.professionId) &&
      meets(search.specialtyIds, job.specialtyId) &&
      meets(search.jobTypeIds, job.jobTypeId),
  );
}

/** Jobs, as lists and details show them. */
export const jobRoutes: Routes = {
  'GET /orviamobile-api/v3/candidates/:candidate/jobs/:id': ({ world, params }) =>
    found(
      world.jobs.find((each) => String(each.jobId) === params.id),
      'job',
    ),
  'POST /orviamobile-api/v3/candidates/:candidate/jobs/suggested': ({
    world,
    body,
  }: Call<JobSearchRequest & { jobId?: number }>) =>
    matching(world.jobs, body).filter((each) => each.jobId !== Number(body.jobId)),

  'POST /orviamobile-api/v1/insecure/organizations/:organization/clients': ({
    world,
    body,
  }: Call<{ clientPartialName: string }>) =>
    world.facilities
      .filter((each) =>
        each.clientName.toLowerCase().includes(body.clientPartialName.toLowerCase()),
      )
      .map((each) => ({ value: each.clientId, label: each.clientName })),
};
