/** One assignment as the lists show it. Days are "YYYY-MM-DD". */
export interface AssignmentCard {
  readonly jobId: number;
  readonly jobSubmittalId: number;
  /** A `JobType`. */
  readonly jobTypeId: string;
  readonly jobStatus: 'ACTIVE' | 'BOOKED' | 'PERM_STARTS' | 'COMPLETED';
  readonly clientName: string;
  /** Missing in some old records. */
  readonly startDate: string | null;
  readonly endDate?: string | null;
  /** Until then the compliance file has to be complete. */
  readonly fileDueDate?: string | null;
  readonly fileComplete?: boolean;
  /** 0 to 100 */
  readonly compliancePercentage?: number | null;
  /** The candidate can say now whether to stay longer. */
  readonly showExtensionRequest?: boolean;
  readonly extensionRequestId?: number | null;
  readonly extensionRequestStatus?: 'YES' | 'NO' | 'UNSURE' | null;
  /** A signed contract rider is on file. */
  readonly riderEnabled?: boolean;
  readonly riderDocumentId?: number | null;
  /** The candidate wants to hear of new jobs there. */
  readonly notifyOnNewJob?: boolean;
  readonly clientPrimaryPhoneNumber?: string | null;
  readonly addressLine1?: string | null;
  readonly cityName?: string | null;
  readonly stateName?: string | null;
  readonly zipcode?: string | null;
}
