type Id = string | number;

/** What a visitor leaves to see the jobs in full. Its fields go out, and are stored, in this order. */
export interface TrialAccessDetails {
  readonly deviceId?: string;
  readonly email: string;
  readonly firstName: string;
  readonly lastName: string;
  readonly professionId: Id | null;
  readonly specialtyId: Id | null;
  readonly organizationStateId: Id | null;
  readonly referralSourceId: Id | null;
}
