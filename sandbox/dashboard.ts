/*
 * Gathers what the first screen shows from the world and the signed-in candidate: counts,
 * announcements, profile steps, the next confirmed shifts and facility pictures. Most answers are
 * worked out anew on each request, and revisedRider alone writes to the world, by entering a
 * signature that is still to be given. The shift list keeps confirmed shifts from day(0) on, sorts
 * them by date and turns at most five into the app's form. Optional parts of the announcements are
 * spread in, so a helper with nothing to tell returns an empty object.
 */
import { dollars } from '../src/app/core/money.ts';
import { OfferingType } from '../src/app/core/options.ts';
import type { JobSearchRequest } from '../src/app/core/preference/job-preference.ts';
import type { ConfirmedShift, OrderCounts } from '../src/app/perdiem/shift-records.ts';
import type { Candidate } from './data/candidates.ts';
import { day } from './data/dates.ts';
import { jobTypesIn, labelOf, professions, specialties } from './data/masters.ts';
import { shiftPayOf } from './data/open-shifts.ts';
import { facilityPicture } from './data/pictures.ts';
import type { ShiftOrder } from './data/shifts.ts';
import { matching } from './job-search.ts';
import { type Call, found, type Routes } from './service.ts';
import { complianceFor } from './shift-orders.ts';
import type { World } from './world.ts';

/** A contract that was changed waits until the candidate has signed it again. */
function revisedRider(world: World, { revisedRiderId: id }: Candidate) {
  // Without a revised contract, or once it is signed, the empty object leaves both fields out of
  // the answer, not set to null.
  if (!id || world.signatures.get(id)?.signed) return {};
  // The entry is made at the first request and then left alone, since writing it each time would
  // reset what other code keeps in it.
  if (!world.signatures.has(id))
    world.signatures.set(id, { title: 'Revised contract', signed: false });
  return { revisedRiderLink: `${world.url}/signing/${id}`, sertifiSignatureId: id };
}

/**
 * Each lookup feeds the next and tolerates a miss: no offer means no job, no job means no job
 * type, and the result is empty. With several offers, the first in the list counts.
 */
function outstandingOffers(world: World, { offeringId, submittals }: Candidate) {
  const offer = submittals.find((each) => each.submissionStatusCode === 'OFFERED');
  const job = world.jobs.find((each) => each.jobId === offer?.jobId);
  const jobType = jobTypesIn(offeringId).find((each) => each.value === job?.jobTypeId);
  return jobType ? { jobType: jobType.value, jobTypeLabel: jobType.label } : {};
}

function confirmedShift(order: ShiftOrder, call: Call): ConfirmedShift {
  const { facility, professionId, specialtyId } = order;
  // Worked out once, so that the percentage and fileComplete below cannot disagree. Only exactly
  // 100 is complete; 99 is not.
  const percent = complianceFor(order, call);
  return {
    clientId: facility.clientId,
    clientName: facility.clientName,
    professionId,
    profession: labelOf(professions, professionId),
    specialtyId,
    specialty: labelOf(specialties, specialtyId),
    state: facility.state,
    city: facility.city,
    shiftDate: order.shiftDate,
    shiftName: order.shift,
    estimatedPay: dollars.format(shiftPayOf(order)),
    preferredClient: call.candidate.preferredFacilities.includes(facility.clientId),
    compliancePercent: percent,
    fileComplete: percent === 100,
  };
}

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

  'GET /orviamobile-api/v2/app/announcements': ({ world, candidate }) => ({
    announcement: candidate.announcement,
    ...revisedRider(world, candidate),
    ...outstandingOffers(world, candidate),
  }),

  'GET /vask-service/v1/candidate/:candidate/dashboard/dashboardcandidatedetails': ({
    candidate,
  }) => ({
    profileCompletionSteps: candidate.profileSteps,
    // There is none for physicians.
    hideSkillChecklist: candidate.offeringId === OfferingType.OFFERING_PHYSICIAN,
  }),

  'POST /mobile-prn-service/v1/candidate/:candidate/ordercounts': (call): OrderCounts => ({
    confirmedShiftList: call.world.shifts
      .filter((each) => each.candidates.get(call.candidate.id)?.status === 'CONFIRMED')
      .filter((each) => each.shiftDate >= day(0))
      .sort((one, other) => one.shiftDate.localeCompare(other.shiftDate))
      .slice(0, 5)
      .map((each) => confirmedShift(each, call)),
  }),

  'POST /orviamobile-api/v3/sso/token': ({ world }) => ({ ssoUrl: `${world.url}/pages/profile` }),

  // Fetched by an image element: neither token nor parameters come with it.
  'GET /client-service/v1/unsecured/clients/organization/:organization/client/:id/download': ({
    world,
    params,
  }) => {
    // The id in the path is text, so the numeric clientId is turned into text to compare.
    const facility = found(
      world.facilities.find((each) => String(each.clientId) === params.id),
      'facility',
    );
    // An image element does not draw SVG that comes as plain text, so the type has to be named.
    const headers = { 'Content-Type': 'image/svg+xml' };
    return new Response(facilityPicture(facility), { headers });
  },
};
