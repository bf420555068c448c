import { bookedAssignment } from './data/assignments.ts';
import type { Candidate } from './data/candidates.ts';
import { bookedFile } from './data/compliance.ts';
import { day } from './data/dates.ts';
import type { Submittal } from './data/submittals.ts';
import { found, Refusal } from './service.ts';
import type { World } from './world.ts';

/** Files an application for each job; a second one for the same job is refused. */
export function applyFor(
  world: World,
  candidate: Candidate,
  jobIds: readonly number[],
  answers: object,
): void {
  for (const jobId of jobIds) {
    found(
      world.jobs.find((each) => each.jobId === jobId),
      'job',
    );
    if (applicationFor(candidate, jobId)) {
      throw new Refusal(409, 'job.already.applied', 'You have already applied for this job.');
    }
  }
  for (const jobId of jobIds) {
    const given = world.candidates.flatMap((each) => each.submittals);
    candidate.submittals.push({
      // Above those of the sample assignments, and not that of another once one was withdrawn.
      jobSubmittalId: Math.max(8200, ...given.map((each) => each.jobSubmittalId)) + 1,
      jobId,
      submissionStatusCode: 'OPEN',
      appliedDate: day(0),
      submittalStatusActionId: 'NO_ACTION',
      answers,
    });
  }
}

/** An accepted offer is an assignment from now on, with a file of its own. */
export function book(world: World, candidate: Candidate, { jobId, jobSubmittalId }: Submittal) {
  if (candidate.assignments.some((each) => each.jobSubmittalId === jobSubmittalId)) return;
  const job = found(
    world.jobs.find((each) => each.jobId === jobId),
    'job',
  );
  candidate.assignments.push(bookedAssignment(job, jobSubmittalId));
  world.complianceFiles.push(bookedFile(candidate.id, jobSubmittalId));
}

/** The candidate declined the offer or withdrew, and may apply anew. */
export const isOver = ({ submissionStatusCode }: Submittal): boolean =>
  /DECLINED|WITHDRAWN/.test(submissionStatusCode);

export const applicationFor = (candidate: Candidate, jobId: number): Submittal | undefined =>
  candidate.submittals.find((each) => each.jobId === jobId && !isOver(each));
