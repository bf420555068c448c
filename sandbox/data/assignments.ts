/*
 * Builds the assignments of the sample candidates and turns an accepted offer into a new one. All
 * of them go through one helper, which takes dates as offsets in days, fills in the facility's
 * address and usual values for a nurse, and lets the caller override any of it. The sample lists
 * are functions, so each call gives new objects and a change to one list does not reach another.
 */
import type {
  ReturnInterestRequest,
  StoredExtension,
} from '../../src/app/assignments/extension-records.ts';
import { day, daysUntil } from './dates.ts';
import { facility } from './facilities.ts';
import type { Job } from './jobs.ts';

/** One assignment of a candidate; the dates tell which of the three lists it belongs to. */
export interface Assignment {
  readonly jobId: number;
  readonly jobSubmittalId: number;
  readonly jobTypeId: string;
  readonly jobStatus: 'ACTIVE' | 'BOOKED' | 'PERM_STARTS' | 'COMPLETED';
  readonly clientId: number;
  readonly clientName: string;
  readonly profession: string;
  readonly offeringId: string;
  readonly specialty: string;
  readonly shiftLabel: string;
  readonly startDate: string;
  readonly endDate: string;
  readonly fileDueDate: string;
  readonly fileComplete: boolean;
  readonly compliancePercentage: number;
  readonly showExtensionRequest: boolean;
  /**
   * The fields without readonly, from here to notifyOnNewJob, are the ones that may change after
   * the assignment is made.
   */
  extensionRequestId: number | null;
  extensionRequestStatus: 'YES' | 'NO' | 'UNSURE' | null;
  extension?: StoredExtension;
  /** The candidate would like to come back. */
  returnInterest?: ReturnInterestRequest;
  readonly riderEnabled: boolean;
  readonly riderDocumentId: number;
  notifyOnNewJob: boolean;
  readonly clientPrimaryPhoneNumber: string;
  readonly addressLine1: string;
  readonly cityName: string;
  readonly stateName: string;
  readonly zipcode: string;
}

/**
 * A negative startsIn lies in the past. The three fields picked in the last parameter have no
 * default and must be given.
 */
function assignment(
  clientId: number,
  startsIn: number,
  weeks: number,
  of: Pick<Assignment, 'jobId' | 'jobSubmittalId' | 'jobStatus'> & Partial<Assignment>,
): Assignment {
  const place = facility(clientId);
  // With startsIn -70 and 13 weeks, the end is day(-70 + 91), thus day(21), and the file is due on
  // day(-77). The caller's fields are spread last and win: the assignment that starts on day(35)
  // would have its file due on day(28), but sets day(5). Submittal 8101 gets rider document 18101.
  return {
    jobTypeId: 'TRAVEL',
    clientId,
    clientName: place.clientName,
    profession: 'Registered Nurse',
    offeringId: 'NURSING',
    specialty: 'Intensive Care Unit',
    shiftLabel: 'Nights, 3 x 12 hours',
    startDate: day(startsIn),
    endDate: day(startsIn + weeks * 7),
    fileDueDate: day(startsIn - 7),
    fileComplete: true,
    compliancePercentage: 100,
    showExtensionRequest: false,
    extensionRequestId: null,
    extensionRequestStatus: null,
    riderEnabled: true,
    riderDocumentId: of.jobSubmittalId + 10_000,
    notifyOnNewJob: false,
    clientPrimaryPhoneNumber: place.phone,
    addressLine1: place.addressLine1,
    cityName: place.city,
    stateName: place.state,
    zipcode: place.zipcode,
    ...of,
  };
}

/** What an accepted offer becomes. */
export function bookedAssignment(job: Job, jobSubmittalId: number): Assignment {
  // Fields are picked one by one so that the rest of the job does not end up in the assignment.
  const { jobId, jobTypeId, profession, offeringId, specialty, shift, scheduledHours } = job;
  // The job holds a date, while the helper wants an offset, so daysUntil converts it back. A job
  // without contract weeks runs for 52.
  return assignment(job.clientId, daysUntil(job.startDate), job.contractWeeks ?? 52, {
    ...{ jobId, jobSubmittalId, jobTypeId, profession, offeringId, specialty },
    jobStatus: jobTypeId === 'PERM' ? 'PERM_STARTS' : 'BOOKED',
    shiftLabel: `${shift}, ${scheduledHours}`,
  });
}

/** A running one that can be extended, one to come whose file is due soon, and two that are over. */
export const travelAssignments = (): Assignment[] => [
  assignment(501, -70, 13, {
    jobId: 9101,
    jobSubmittalId: 8101,
    jobStatus: 'ACTIVE',
    showExtensionRequest: true,
  }),
  assignment(504, 35, 13, {
    jobId: 9102,
    jobSubmittalId: 8102,
    jobStatus: 'BOOKED',
    fileDueDate: day(5),
    fileComplete: false,
    compliancePercentage: 64,
    riderEnabled: false,
  }),
  assignment(503, -200, 13, {
    jobId: 9103,
    jobSubmittalId: 8103,
    jobStatus: 'COMPLETED',
  }),
  assignment(507, -330, 8, {
    jobId: 9104,
    jobSubmittalId: 8104,
    jobStatus: 'COMPLETED',
    specialty: 'Telemetry',
    notifyOnNewJob: true,
  }),
];

/** A permanent position that begins soon. */
export const permanentAssignments = (): Assignment[] => [
  assignment(512, 12, 52, {
    jobId: 9111,
    jobSubmittalId: 8111,
    jobTypeId: 'PERM',
    jobStatus: 'PERM_STARTS',
  }),
];
