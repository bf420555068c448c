import { type JobCounts, JobListSegment } from '../job-replies';

/** The segments that the agency wants to be opened: the second where the first has no jobs. */
export interface SegmentOrder {
  readonly primary: JobListSegment;
  readonly secondary: JobListSegment;
}

const { HIGHEST_PAYING, HOT_JOB, FEATURED } = JobListSegment;
const segments: readonly JobListSegment[] = [HIGHEST_PAYING, HOT_JOB, FEATURED];

/** "HIGHEST_PAYING" and the like, as the agency's configuration names them. */
export function segmentNamed(name: string | undefined): JobListSegment {
  const segment = Object.entries(JobListSegment).find(([key]) => key === name)?.[1];
  if (!segment) return HIGHEST_PAYING;
  return segment === JobListSegment.EXCLUSIVE ? HOT_JOB : segment;
}

/** The first segment in the agency's order that has jobs; the third one when neither of its two has any. */
export function segmentWithJobs(
  counts: JobCounts,
  { primary, secondary }: SegmentOrder,
): JobListSegment {
  const chosen = [primary, secondary].find((each) => jobCount(counts, each) > 0);
  if (chosen) return chosen;
  const third = segments.filter((each) => each !== primary && each !== secondary);
  return third.length === 1 && third[0] ? third[0] : HIGHEST_PAYING;
}

/** Rows of the segment; none when all of their openings are taken. */
export function jobCount(counts: JobCounts, segment: JobListSegment): number {
  if (!availableJobs(counts, segment)) return 0;
  const rows: Partial<Record<JobListSegment, number>> = {
    [HIGHEST_PAYING]: counts.highestPaidCount,
    [HOT_JOB]: counts.hotJobCount,
    [FEATURED]: counts.featuredCount,
  };
  return rows[segment] ?? 0;
}

/** The number that people read above the list. */
export function availableJobs(counts: JobCounts, segment: JobListSegment): number {
  const available: Partial<Record<JobListSegment, number>> = {
    [HIGHEST_PAYING]: counts.highestPaidAvailabilityCount,
    [HOT_JOB]: counts.hotAvailabilityCount,
    [FEATURED]: counts.featuredAvailabilityCount,
  };
  return available[segment] ?? 0;
}
