/*
 * Keeps a candidate's job alerts, and the day they become available, on the candidate record.
 * Handlers find an alert by the id in the path and change the list by putting a new array in place
 * of the old one. Creating and updating share one builder, which checks the name, adds labels and
 * codes, and works out whether jobs match right now. Only when that has succeeded is the list
 * replaced and, for per-diem work, the candidate's employment types extended.
 */
import type { JobSearchRequest } from '../src/app/core/preference/job-preference.ts';
import type {
  AvailabilityDate,
  JobAlertListRequest,
  JobAlertPreference,
  JobAlertRequest,
} from '../src/app/search/job-alert-records.ts';
import type { Candidate } from './data/candidates.ts';
import { alertFrequencies, jobTypes, states } from './data/masters.ts';
import { matching } from './job-search.ts';
import {
  type Call,
  done,
  found,
  listOrNothing,
  nothing,
  Refusal,
  require,
  type Routes,
} from './service.ts';

const alerts = '/orviamobile-api/v2/job/alert/candidate';
const one = `${alerts}/preferences/:id`;

function alertOf({ candidate, params }: Call): JobAlertPreference {
  return found(
    candidate.jobAlerts.find((each) => String(each.preferenceId) === params.id),
    'job alert',
  );
}

const replace = ({ candidate }: Call, changed: JobAlertPreference) => {
  candidate.jobAlerts = candidate.jobAlerts.map((each) =>
    each.preferenceId === changed.preferenceId ? changed : each,
  );
};

/**
 * Case never counts, and blanks around the new name are ignored. An update passes its own id so
 * that an alert may keep its name; without one, each stored alert counts as a rival.
 */
const isNameTaken = ({ candidate }: Call, name: string, ownId?: string) =>
  candidate.jobAlerts.some(
    (each) =>
      each.alertName.toLowerCase() === name.trim().toLowerCase() &&
      String(each.preferenceId) !== ownId,
  );

/**
 * Builds the whole alert from the request and throws on a taken name before the caller has stored
 * anything. Nothing of an earlier alert is merged in, so a field that an update leaves out is
 * gone.
 */
function stored(
  call: Call<JobAlertRequest>,
  preferenceId: JobAlertPreference['preferenceId'],
): JobAlertPreference {
  const { world, body } = call;
  require(body, 'alertName', 'frequencyId', 'candidateJobPreferenceDTO');
  if (isNameTaken(call, body.alertName, call.params.id)) {
    throw new Refusal(409, 'alert.name.exists', 'You already have an alert with this name.');
  }
  const criteria = body.candidateJobPreferenceDTO;
  const frequency = alertFrequencies.find((each) => each.value === body.frequencyId);
  // The request is spread first so that the id and the computed fields win over whatever it sent.
  // Labels and codes follow the order of the master lists, not that of the request.
  return {
    ...body,
    preferenceId,
    frequencyCode: found(frequency, 'frequency').code,
    matching: matching(world.jobs, criteria as JobSearchRequest).length > 0,
    candidateJobPreferenceDTO: {
      ...criteria,
      jobTypes: jobTypes
        .filter((each) => criteria.jobTypeIds?.includes(each.value))
        .map((each) => each.label),
      orgStateCode: states
        .filter((each) => criteria.orgStateIds?.includes(each.value))
        .map((each) => each.code),
    },
  };
}

/** An alert for per-diem work makes its owner a per-diem candidate; says whether that is new. */
function associatePerDiem({ candidate, body }: Call<JobAlertRequest>): boolean {
  // The answer has to be settled before the list grows: a first per-diem alert gives true, a
  // second one false.
  if (!body.prnPreference || candidate.employmentTypeIds.includes('PERDIEM')) return false;
  candidate.employmentTypeIds = [...candidate.employmentTypeIds, 'PERDIEM'];
  return true;
}

function listed({ candidate, body }: Call<JobAlertListRequest>): JobAlertPreference[] {
  // No wanted types means all alerts. Stored ids are turned into text because the wanted ones are
  // text, and an alert without criteria shows up only when no type is asked for.
  const wanted = body.candidateJobPreferenceDTO.jobTypeIds;
  return candidate.jobAlerts.filter(
    ({ candidateJobPreferenceDTO: { jobTypeIds = [] } = {} }) =>
      wanted.length === 0 || jobTypeIds.some((each) => wanted.includes(String(each))),
  );
}

/** Who lists the matches of an alert knows them. */
export function seeMatches(candidate: Candidate, preferenceId: unknown): void {
  // The comparison is strict, so the id must come in the type in which it is stored.
  candidate.jobAlerts = candidate.jobAlerts.map((each) =>
    each.preferenceId === preferenceId ? { ...each, matching: false } : each,
  );
}

/** Saved searches that tell the candidate of new matches. */
export const alertRoutes: Routes = {
  [`POST ${alerts}/preferences`]: (call: Call<JobAlertRequest>) => {
    const { candidate } = call;
    // The floor of 700 also covers an empty list: the first alert gets 701, and after 701 and 705
    // comes 706.
    const id = Math.max(700, ...candidate.jobAlerts.map((each) => Number(each.preferenceId))) + 1;
    candidate.jobAlerts = [...candidate.jobAlerts, stored(call, id)];
    return { id, prnAssociated: associatePerDiem(call) };
  },
  [`PUT ${one}`]: (call: Call<JobAlertRequest>) => {
    // Takes the id from the stored alert, not from the path, where it is text: replace() compares
    // strictly and would otherwise change nothing.
    const { preferenceId: id } = alertOf(call);
    replace(call, stored(call, id));
    return { id, prnAssociated: associatePerDiem(call) };
  },
  'POST /orviamobile-api/v3/job/alert/candidate/preferences/list': (
    call: Call<JobAlertListRequest>,
  ) => {
    // A start of 20 with 10 rows gives the entries 20 to 29; a start past the end gives an empty
    // list. The count route uses the same filter, so both agree on the total.
    const { start, maxRowsToFetch } = call.body.pagingSortingDetails;
    return {
      candidateJobAlertPreferenceDTOs: listed(call).slice(start, start + maxRowsToFetch),
    };
  },
  [`POST ${alerts}/preferences/count`]: (call: Call<JobAlertListRequest>) => listed(call).length,
  [`GET ${alerts}/all/preferences/list`]: ({ candidate }) => listOrNothing(candidate.jobAlerts),
  [`GET ${alerts}/preferences/alertname/:name`]: (call) =>
    isNameTaken(call, call.params.name ?? '', call.query.preferenceId),
  [`GET ${one}`]: alertOf,
  [`PATCH ${one}`]: (call) => {
    // Anything but the text "true", even a missing value, switches the alert off.
    replace(call, { ...alertOf(call), active: call.query.active === 'true' });
    return done();
  },
  [`DELETE ${one}`]: (call) => {
    const gone = alertOf(call);
    call.candidate.jobAlerts = call.candidate.jobAlerts.filter((each) => each !== gone);
    return done();
  },

  'GET /orviamobile-api/v2/candidates/:candidate/availabilitydate': ({
    candidate: { availableFrom },
  }) => (availableFrom ? { availableFrom } : nothing()),
  'PUT /orviamobile-api/v2/candidates/:candidate/availabilitydate': ({
    candidate,
    body,
  }: Call<AvailabilityDate>) => {
    candidate.availableFrom = body.availableFrom;
    return done();
  },
};
