/*
 * Handles requests to list, add, change and remove the schools and employments held as two arrays
 * in a candidate's `profileFile`. Adding and changing share one function per kind: a change first
 * looks up the old record by the id in the path and hands it on as `before`, and its presence
 * decides between replacing in place and adding in front. Checks run before the first write, so a
 * refused body leaves the profile as it was. Each write puts a new array in place and then sets
 * the matching flag in `profileSteps`, so keep the two together.
 */
import {
  type EducationRecord,
  type EmploymentHistoryRecord,
  FROM_DATE_AFTER_TO_DATE,
} from '../src/app/profile/resume-builder/resume-records.ts';
import type { Candidate } from './data/candidates.ts';
import { day } from './data/dates.ts';
import { type Call, found, inWords, Refusal, require } from './service.ts';

const own = '/vask-service/v1/candidate/:candidate';

/**
 * The floor of 300 also covers an empty list, where `Math.max` alone would give -Infinity. The
 * first id handed out is therefore 301, and after 301 and 304 comes 305.
 */
const highest = (ids: readonly (number | null | undefined)[]) =>
  Math.max(300, ...ids.map((id) => id ?? 0));

/** A changed entry keeps its place, a new one comes first. */
const withEntry = <Entry>(entries: readonly Entry[], entry: Entry, before?: Entry): Entry[] =>
  before ? entries.map((each) => (each === before ? entry : each)) : [entry, ...entries];

/**
 * Ids are compared as text because the path delivers a string; an id that matches no school ends
 * in a 404.
 */
function schoolOf({ profileFile }: Candidate, id: string | undefined): EducationRecord {
  return found(
    profileFile.education.find((each) => String(each.educationId) === id),
    'school',
  );
}

function entryOf({ profileFile }: Candidate, id: string | undefined): EmploymentHistoryRecord {
  return found(
    profileFile.employments.find((each) => String(each.id) === id),
    'employment',
  );
}

function keepSchool({ body, candidate }: Call<EducationRecord>, before?: EducationRecord): void {
  require(body, 'schoolName', body.international ? 'customDegreeType' : 'degreeTypeId');
  const { profileFile, profileSteps } = candidate;
  const educationId =
    before?.educationId ?? 1 + highest(profileFile.education.map((each) => each.educationId));
  // The id stands after the spread, so one sent along in the body cannot replace it.
  const school = { ...body, educationId, modifiedDate: day(0) };
  profileFile.education = withEntry(profileFile.education, school, before);
  profileSteps.education = true;
}

function keepEntry(
  { body, candidate }: Call<EmploymentHistoryRecord>,
  before?: EmploymentHistoryRecord,
): Partial<EmploymentHistoryRecord> {
  const { employedFromDate, employedToDate } = body;
  require(body, 'employmentHistoryType', 'employedFromDate');
  if (body.employmentHistoryType === 'GAP') require(body, 'gapReasonId');
  if (!body.presentlyEmployed) require(body, 'employedToDate');
  // Dates are compared as text, which follows the calendar only while both are written year first
  // and with padded digits. The same day for both passes.
  if (employedToDate && employedToDate < (employedFromDate ?? '')) {
    throw new Refusal(409, FROM_DATE_AFTER_TO_DATE, 'The last day lies before the first.');
  }
  const { profileFile, profileSteps } = candidate;
  const id = before?.id ?? 1 + highest(profileFile.employments.map((each) => each.id));
  // The entry being changed is left out, or its own old dates could count as earlier work in the
  // reply.
  const others = profileFile.employments.filter((each) => each !== before);
  const entry = { ...body, id, modifiedDate: day(0) };
  profileFile.employments = withEntry(profileFile.employments, entry, before);
  profileSteps.employmentHistory = true;
  // The `employedToDate` in this reply is the end of what came before, not the last day of the
  // entry just stored.
  return { id, employedToDate: lastDayBefore(employedFromDate ?? '', others) };
}

/** Until when the candidate was busy before this day; an explained gap counts as well as a job. */
function lastDayBefore(firstDay: string, others: readonly EmploymentHistoryRecord[]) {
  // An earlier entry without a last day counts as running up to `firstDay`. For a first day of
  // 2024-05-01, a job that ended 2024-02-01 and an open one begun 2024-03-01 give 2024-05-01.
  const lastDays = others
    .filter((each) => (each.employedFromDate ?? '') < firstDay)
    .map((each) => each.employedToDate ?? firstDay);
  return lastDays.toSorted().at(-1) ?? null;
}

/** The schools and employments of a candidate. */
export const resumeRoutes = inWords({
  [`GET ${own}/education/list/CANDIDATE`]: ({ candidate }) => candidate.profileFile.education,
  [`POST ${own}/education`]: (call: Call<EducationRecord>) => keepSchool(call),
  [`PUT ${own}/education/:id`]: (call: Call<EducationRecord>) =>
    keepSchool(call, schoolOf(call.candidate, call.params.id)),
  [`DELETE ${own}/education/:id`]: ({ candidate, params }) => {
    const { profileFile, profileSteps } = candidate;
    const gone = schoolOf(candidate, params.id);
    profileFile.education = profileFile.education.filter((each) => each !== gone);
    // Removing the last school makes the section count as not done again.
    profileSteps.education = profileFile.education.length > 0;
  },

  // Who still works somewhere comes first.
  [`POST ${own}/workhistory/list`]: ({ candidate }) => ({
    employmentHistory: candidate.profileFile.employments.toSorted((one, other) =>
      (other.employedToDate ?? '9').localeCompare(one.employedToDate ?? '9'),
    ),
  }),
  [`POST ${own}/workhistory`]: (call: Call<EmploymentHistoryRecord>) => keepEntry(call),
  [`PUT ${own}/workhistory/:id`]: (call: Call<EmploymentHistoryRecord>) =>
    keepEntry(call, entryOf(call.candidate, call.params.id)),
  [`DELETE ${own}/workhistory/:id/CANDIDATE`]: ({ candidate, params }) => {
    const { profileFile, profileSteps } = candidate;
    const gone = entryOf(candidate, params.id);
    profileFile.employments = profileFile.employments.filter((each) => each !== gone);
    profileSteps.employmentHistory = profileFile.employments.length > 0;
  },
});
