import type { CustomPayPackageDTO } from '../preference/job-preference.ts';

/** One notification of the candidate. */
export interface NotificationItem {
  readonly notificationId: number;
  readonly notificationTitle: string;
  /** Markup. */
  readonly notificationDetail: string | null;
  /** Compared with the read date, and where the next page of a category begins. */
  readonly createdDate: string;
  /** As it is shown. */
  readonly createdDateZoned: string;
  readonly category: 'ASSIGNMENT' | 'COMPLIANCE' | 'SUBMITTALS' | 'PAY_DETAILS' | 'PROFILE' | 'PRN';
  readonly subCategory: string;
  readonly pinToTop: boolean;
  readonly favourite?: boolean;
  readonly jobId?: number | null;
  readonly jobSubmittalId?: number | null;
  readonly jobTypeId?: string | null;
  readonly clientId?: number | null;
  readonly preferredClient?: boolean | null;
  readonly candOrderStatus?: string | null;
  readonly orderId?: number | null;
  readonly shiftDate?: string | null;
}

type Items = readonly NotificationItem[] | null;

/** The newest notifications of each group, and how many each has. */
export interface NotificationList {
  readonly notificationLastReadDate?: string | null;
  readonly assignments?: Items;
  readonly assignmentCount?: number | null;
  readonly compliance?: Items;
  readonly complianceCount?: number | null;
  readonly submittals?: Items;
  readonly submittalCount?: number | null;
  readonly payDetails?: Items;
  readonly payDetailsCount?: number | null;
  readonly candidateProfile?: Items;
  readonly candidateProfileCount?: number | null;
  readonly prn?: Items;
  readonly prnCount?: number | null;
}

/** Which news reach this device and the candidate's mailbox. Saved as a whole. */
export interface NotificationPreferences {
  readonly assignmentUpdates: boolean;
  readonly assignmentEmailUpdates: boolean;
  readonly submittalUpdates: boolean;
  readonly submittalEmailUpdates: boolean;
  readonly complianceUpdates: boolean;
  readonly complianceEmailUpdates: boolean;
  readonly profileUpdates: boolean;
  readonly profileEmailUpdates: boolean;
  readonly jobMatchingUpdates: boolean;
  /** True daily, false weekly, null while matching jobs are not announced. */
  readonly daily: boolean | null;
  readonly shiftMatchingUpdates: boolean;
  /** As `daily`, for matching shifts. */
  readonly prndaily: boolean | null;
  readonly perDiemUpdates: boolean;
  readonly perDiemEmailUpdates: boolean;
  /** Only in the reply: the agency's words about notifications. */
  readonly notificationPrefMessage?: string | null;
}

/** What is sent beside the switches: the device, and what matching jobs are found by. */
export interface NotificationPreferencesRequest extends Omit<
  NotificationPreferences,
  'notificationPrefMessage'
> {
  readonly fcmRegistrationId?: string | null;
  /** JSON text of a `JobPreferenceRecord`. */
  readonly searchRequest?: string | null;
  /** JSON text of a `CandidateJobPreferenceDTO`. */
  readonly schedulerJson?: string;
  readonly customPayPackageDTO?: CustomPayPackageDTO;
}

/** The agency's words when job notifications are switched on or off. */
export interface NotifyMessages {
  readonly notifyMeOnMessage?: string | null;
  readonly notifyMeOffMessage?: string | null;
}
