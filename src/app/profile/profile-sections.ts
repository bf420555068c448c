import type { ProfileCompletionSteps } from '@app/core/profile/profile-status';
import type { CredentialRecord, LicenseRecord } from './credentials/credential-records.ts';
import type { ReferenceRecord } from './references/reference-records.ts';
import type { EducationRecord, EmploymentHistoryRecord } from './resume-builder/resume-records.ts';
import type { AoeRecord } from './signing/complete-and-sign-records.ts';

/** One section of the profile, as the section list and the dashboard show it. */
export interface ProfileSectionEntry {
  readonly label: string;
  /** The route of the section's screen and, except for the resume, the name of its completion flag. */
  readonly key: ProfileSectionKey;
  readonly code: string;
  readonly display: boolean;
  /** None while it isn't known. */
  readonly complete: boolean | undefined;
  /** The section's panel in the agency's web profile. */
  readonly panel: string;
  readonly stepNumber: number;
}

export type ProfileSectionKey =
  | 'personalInformation'
  | 'resume'
  | 'certifications'
  | 'licenses'
  | 'reference'
  | 'skillChecklist'
  | 'completeAndSubmit';

const section = (
  stepNumber: number,
  label: string,
  key: ProfileSectionKey,
  code: string,
  panel: string,
): ProfileSectionEntry => ({
  label,
  key,
  code,
  display: stepNumber === 1,
  complete: undefined,
  panel,
  stepNumber,
});

/** Every section. Which are shown, and their numbers, follow from the candidate's permissions. */
export const profileSections: readonly ProfileSectionEntry[] = [
  section(
    1,
    'General Information',
    'personalInformation',
    'PERSONAL_INFORMATION',
    'personalInformationPanel',
  ),
  section(2, 'Resume / CV', 'resume', 'RESUME', 'resumePanel'),
  section(
    3,
    'Credentials',
    'certifications',
    'CERTIFICATION_CREDENTIAL',
    'credentialsCertificatesPanel',
  ),
  section(4, 'License(s)', 'licenses', 'LICENSE', 'licensePanel'),
  section(5, 'References', 'reference', 'REFERENCE', 'referencesPanel'),
  section(6, 'Skills Checklist', 'skillChecklist', 'SKILL_CHECLIST', 'skillsChecklistPanel'),
  section(8, 'Complete & Sign', 'completeAndSubmit', 'APPLICATION_OF_EMPLOYMENT', 'aoePanel'),
];

/** The sections that physicians and advanced practice have. */
export const providerSections: readonly ProfileSectionKey[] = [
  'personalInformation',
  'resume',
  'completeAndSubmit',
];

/** The record that a section's list hands to its form. */
export interface ProfileSectionDetails {
  readonly education?: EducationRecord | null;
  readonly employmentHistory?: EmploymentHistoryRecord | null;
  readonly certifications?: CredentialRecord | null;
  readonly licenses?: LicenseRecord | null;
  readonly reference?: ReferenceRecord | null;
  readonly completeAndSubmit?: AoeRecord | null;
}

export interface ProfilePercentageReply {
  /** 0 to 100 */
  readonly profilePercentage?: number | null;
  readonly profileCompletionSteps?: Partial<ProfileCompletionSteps> | null;
  /** E-signature documents of the candidate belong to "Complete & Sign". */
  readonly displaySertifiDocumentsSection: boolean;
  readonly completionNotificationSent: boolean;
}

/** What a per-diem candidate has to reach before shifts can be picked up. */
export interface PrnDashboardSteps {
  readonly profileCompleted: boolean;
  readonly clientMarkedAsPreferred: boolean;
  readonly fileCompleted: boolean;
  readonly orderConfirmed: boolean;
}
