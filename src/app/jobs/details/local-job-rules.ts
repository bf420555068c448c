import type { JobDetailsRecord } from '../calls/job-details-record';

/** Who lives so near counts as local to a travel job: its stipends are not meant for them. */
export function isLocalCandidate({ distance, noOfMiles }: JobDetailsRecord): boolean {
  return distance != null && noOfMiles != null && distance < noOfMiles;
}
