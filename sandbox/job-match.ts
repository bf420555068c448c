/*
 * Compares a job with a candidate's file and reports what fits, what is missing and the
 * percentage. requirementsOf turns the job into named requirements, each met or not, and match
 * splits them by that flag. The career is judged apart from them: a candidate can score well and
 * still be barred from applying because the offering differs.
 */
import type { JobMatchDetails } from '../src/app/jobs/job-replies.ts';
import type { Candidate } from './data/candidates.ts';
import { holdsCertificate, licensedStates } from './data/credentials.ts';
import { Dice } from './data/dice.ts';
import type { Job } from './data/jobs.ts';
import { charting, labelOf, states } from './data/masters.ts';
import { checklistFor } from './data/skills.ts';
import { applicationFor } from './job-applications.ts';

/** How well a candidate fits: another career rules an application out. */
export function match(job: Job, candidate: Candidate): JobMatchDetails {
  const fits = job.offeringId === candidate.offeringId;
  const requirements = requirementsOf(job, candidate);
  const names = (met: boolean) =>
    requirements.filter((each) => each.met === met).map((each) => each.name);
  const matching = names(true);
  // A declined or withdrawn application is not found here, so its pay package no longer yields a
  // dealSheetId.
  const deal = applicationFor(candidate, job.jobId)?.payPackage;
  return {
    matching,
    missing: names(false),
    matchingPercentage: Math.round((100 * matching.length) / requirements.length),
    matchPercentMessage: 'Add what is missing to your profile to reach 100%.',
    doNotAllowToApply: !fits,
    ...(!fits && { belowHundredPercentMessage: `This job is for a ${job.profession}.` }),
    firstTimeTravelerFriendly: job.firstTimeTraveler,
    candidateTravelExperience: candidate.hasTravelled ?? candidate.assignments.length > 0,
    firstTimeTravelerMsg: 'This facility wants somebody who has travelled before.',
    exclusiveJobMessage: job.exclusiveClient ? 'Only we staff this facility.' : null,
    carouselMessage: 'We recommend this facility: travelers extend here more often than elsewhere.',
    housingTypeId: 'STIPEND',
    patientRatio: new Dice(job.jobId).between(2, 6),
    teachingFacility: job.jobId % 2 === 0 ? 'Yes' : 'No',
    ...(deal && { dealSheetId: job.jobId }),
  };
}

/** What the facility asks for, as the platform names it, and whether the candidate's file holds it. */
function requirementsOf(job: Job, candidate: Candidate): readonly { name: string; met: boolean }[] {
  const { generalInformation, papers, checklists } = candidate;
  const { professionIds, specialtyIds, computerChartingIds } = generalInformation;
  const state = states.find((each) => each.value === job.stateId);
  // Asks about the job's profession, since a state may be compact for one profession and not for
  // another.
  const isCompact = (stateId: number) =>
    states.find((each) => each.value === stateId)?.compactProfessionId.includes(job.professionId);
  const checklist = checklistFor(job.specialty);
  const licensed = licensedStates(papers);
  // A license of the job's own state is enough. Otherwise both the job's state and one of the
  // licensed states must be compact.
  const isLicensed =
    licensed.includes(job.stateId) ||
    (isCompact(job.stateId) && licensed.some((each) => isCompact(each)));
  // Five requirements are fixed and each certificate adds one, so the percentage never divides by
  // zero: with two certificates, 5 of 7 met gives 71. The closing map turns an undefined met into
  // false; without it such a requirement would be in neither list, as match compares with ===.
  return [
    { name: job.profession, met: professionIds?.includes(job.professionId) },
    { name: job.specialty, met: specialtyIds?.includes(job.specialtyId) },
    { name: `${state?.label ?? ''} License`, met: isLicensed },
    ...job.certificates
      .split(',')
      .filter(Boolean)
      .map((name) => ({ name: `${name} Certification`, met: holdsCertificate(papers, name) })),
    {
      name: `${labelOf(charting, job.chartingId)} Charting`,
      met: computerChartingIds?.includes(job.chartingId),
    },
    {
      name: `${checklist.name} Skills Checklist`,
      met: checklists.some((each) => each.submitted && each.checklistId === checklist.id),
    },
  ].map(({ name, met = false }) => ({ name, met }));
}
