import type { JobDetailsRecord } from '../job-details-record';
import type { JobMatchDetails } from '../job-replies';
import { isCompared } from './job-summary/job-summary-texts';

/** What the names of missing requirements contain; the first that fits says where it is mended. */
export const MissingRequirementType = {
  SkillChecklist: 'Skills Checklist',
  GeneralInformation: 'Charting',
  Certifications: 'Certification',
  License: 'License',
} as const;
export type MissingRequirementType =
  (typeof MissingRequirementType)[keyof typeof MissingRequirementType];

/** Something that the facility asks for. */
export interface Requirement {
  readonly name: string;
  /** The part of the profile where the candidate can add it. */
  readonly mendedIn?: MissingRequirementType | undefined;
  /** Explains it. */
  readonly note?: string | undefined;
}

export function matchingRequirements(
  job: JobDetailsRecord,
  match: JobMatchDetails | undefined,
): readonly Requirement[] {
  if (!match || !isCompared(job)) return [];
  const { matching, firstTimeTravelerFriendly, candidateTravelExperience } = match;
  const isFriendly =
    job.jobType !== 'Permanent' && firstTimeTravelerFriendly && !candidateTravelExperience;
  const names = [...named(matching), ...(isFriendly ? ['First Time Traveler Friendly'] : [])];
  return names.map((name) => ({ name }));
}

export function missingRequirements(
  job: JobDetailsRecord,
  match: JobMatchDetails | undefined,
  hasPart: (place: MissingRequirementType) => boolean,
): readonly Requirement[] {
  if (!match || !isCompared(job)) return [];
  const { missing, firstTimeTravelerFriendly, candidateTravelExperience } = match;
  const requirements = named(missing).map((name) => {
    const place = placeToMend(name);
    return { name, mendedIn: place && hasPart(place) ? place : undefined };
  });
  const isTravelAsked =
    job.jobType !== 'Permanent' && !firstTimeTravelerFriendly && !candidateTravelExperience;
  return isTravelAsked
    ? [...requirements, { name: 'Travel Experience', note: match.firstTimeTravelerMsg }]
    : requirements;
}

/** Some entries of the platform's lists are empty. */
const named = (names: readonly (string | null)[] | null | undefined): readonly string[] =>
  (names ?? []).filter((name) => name !== null);

function placeToMend(name: string): MissingRequirementType | undefined {
  return Object.values(MissingRequirementType).find((each) => name.includes(each));
}
