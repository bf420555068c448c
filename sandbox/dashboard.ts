import type { JobSearchRequest } from '../src/app/core/preference/job-preference.ts';
import { facilityPicture } from './data/pictures.ts';
import { matching } from './job-search.ts';
import { type Call, type Routes, found } from './service.ts';

/** What the first screen after the sign-in gathers. */
export const dashboardRoutes: Routes = {
  'POST /orviamobile-api/v2/candidates/:candidate/dashboardcount': ({
    world,
    candidate,
    body,
  }: Call<JobSearchRequest>) => ({
    notificationCount: candidate.notifications.filter(
      (each) => each.createdDate > candidate.notificationsReadAt,
    ).length,
    jobCount: matching(world.jobs, body).length,
  }),

  'GET /orviamobile-api/v2/app/announcements': ({ candidate }) => ({
    announcement: `Welcome, ${candidate.firstName}! Flu shots are free at every facility this month.`,
    revisedRiderLink: null,
    sertifiSignatureId: null,
    jobType: null,
    jobTypeLabel: null,
  }),

  'GET /vask-service/v1/candidate/:candidate/dashboard/dashboardcandidatedetails': ({
    candidate,
  }) => ({ profileCompletionSteps: candidate.profileSteps, hideSkillChecklist: false }),

  'POST /orviamobile-api/v3/sso/token': ({ world }) => ({ ssoUrl: `${world.url}/pages/profile` }),

  'GET /orviamobile-api/v2/candidates/:candidate/assignments': ({ candidate }) =>
    candidate.assignments,
  'GET /orviamobile-api/v2/candidates/:candidate/assignments/all': ({ candidate }) => {
    const { ACTIVE, BOOKED, PERM_STARTS, COMPLETED } = Object.groupBy(
      candidate.assignments,
      (each) => each.jobStatus,
    );
    return {
      currentAssignments: ACTIVE ?? [],
      futureAssignments: [...(BOOKED ?? []), ...(PERM_STARTS ?? [])],
      pastAssignments: COMPLETED ?? [],
    };
  },

  // Fetched by an image element: neither token nor parameters come with it.
  'GET /client-service/v1/unsecured/clients/organization/:organization/client/:id/download': ({
    world,
    params,
  }) => {
    const facility = found(
      world.facilities.find((each) => String(each.clientId) === params.id),
      'facility',
    );
    const headers = { 'Content-Type': 'image/svg+xml' };
    return new Response(facilityPicture(facility), { headers });
  },
};
