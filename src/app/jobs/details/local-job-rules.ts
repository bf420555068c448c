import type { JobDetailsRecord } from '../job-details-record';

/** Who lives so near counts as local to a travel job: its stipends are not meant for them. */
export function isLocalCandidate({ distance, noOfMiles }: JobDetailsRecord): boolean {
  return distance != null && noOfMiles != null && distance < noOfMiles;
}

/** Why a facility doesn't take a local candidate. */
export function travelDistanceText({ noOfMiles }: JobDetailsRecord): string {
  return (
    `This facility has a policy that does not accept candidates within ${noOfMiles} miles of the facility. ` +
    'Please consider other job options at this time.'
  );
}
