import type { ProfileCompletionSteps } from '../profile/profile-status';

/** The agency's words at the top of the dashboard, and a contract rider that was changed since. */
export interface DashboardAnnouncement {
  readonly announcement?: string | null;
  /** Where the new rider is signed. */
  readonly revisedRiderLink?: string | null;
  readonly sertifiSignatureId?: string | null;
  readonly jobType?: string | null;
  readonly jobTypeLabel?: string | null;
}

export interface DashboardCandidateDetails {
  readonly profileCompletionSteps?: Partial<ProfileCompletionSteps> | null;
  readonly hideSkillChecklist?: boolean;
}
