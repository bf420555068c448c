import type { SelectOption } from '../../core/select-option.ts';

export interface CredentialDocument {
  readonly documentId: number;
  readonly documentName: string;
}

/** A professional licence. Days are "YYYY-MM-DD". */
export interface LicenseRecord {
  readonly candidateProfLicenseId: number;
  readonly professionId: number;
  readonly profession: string;
  readonly stateId: number;
  readonly state: string;
  readonly licenseNumber?: string | null;
  readonly expirationDate?: string | null;
  readonly temporaryLicense?: boolean | null;
  readonly pendingLicense?: boolean | null;
  readonly licenseUnderReviewOrSuspension?: boolean | null;
  readonly licenceCompact?: boolean | null;
  readonly notes?: string | null;
  /** The candidate may delete it. */
  readonly deleteEnabled?: boolean;
  readonly documentTypeId?: number | null;
  readonly documents?: readonly CredentialDocument[] | null;
}

/** What the save of a licence sends. */
export interface LicenseSaveForm {
  readonly professionId: number;
  readonly stateId: number;
  readonly licenseUnderReviewOrSuspension: boolean;
  readonly temporaryLicense: boolean;
  readonly pendingLicense: boolean;
  readonly licenceCompact: boolean;
  readonly expirationDate?: string | null;
  readonly licenseNumber?: string | null;
  readonly notes?: string | null;
  /** A file that was just chosen, with the `vaskDocumentTypeId` of the master data. */
  readonly document?: File;
  readonly documentTypeId?: number | null;
  /** None for a new licence. */
  readonly candidateProfLicenseId?: number;
}

/** Adds a file to a licence. */
export interface LicenseDocumentForm {
  readonly documents: File;
  /** The licence's own or else the `vaskDocumentTypeId` of the master data. */
  readonly documentTypeId?: number | null;
}

/** A certificate or, without the flag, a credential that candidates can add. */
export interface CredentialOption extends SelectOption {
  readonly certificate: boolean;
  /** It asks whether the course was one of the heart association. */
  readonly hasAHA?: boolean;
  readonly prophecyEnabled?: boolean;
  readonly sertifiEnabled?: boolean;
  readonly documentTypeId?: number | null;
}

export interface CredentialDropdown {
  readonly vaskDocumentTypeId: number | null;
  readonly certificatesAndCredentials: readonly CredentialOption[];
  readonly prophecyEnabled?: boolean;
  readonly sertifiEnabled?: boolean;
}

/** A certificate or credential in the candidate's file. */
export interface CredentialRecord {
  readonly id: number;
  /** The `value` of its option. */
  readonly credentialId: number;
  readonly credential: string;
  readonly certificate: boolean;
  /** As its option. */
  readonly hasAHA?: boolean;
  /** "YYYY-MM-DD" */
  readonly expirationDate: string | null;
  /** The same day as the platform writes it. */
  readonly expiryDateStr?: string | null;
  readonly modifiedDate?: string | null;
  readonly ahaOption?: 'YES' | 'NO' | null;
  readonly documentTypeId?: number | null;
  readonly documents: readonly CredentialDocument[];
  /** Where it is signed, when it needs a signature. */
  readonly sertifiLink?: string | null;
}

/** What the save of a certificate or credential sends. */
export interface CredentialSaveForm {
  readonly credentialId: number;
  /** Only where the option `hasAHA`. */
  readonly ahaOption?: 'YES' | 'NO' | null;
  /** "YYYY-MM-DD" */
  readonly expirationDate?: string | null;
  /** A file that was just chosen. */
  readonly document?: File;
  /** With a file: the option's own or else the dropdown's `vaskDocumentTypeId`. */
  readonly documentTypeId?: number | null;
}

/** Adds a file to a certificate or credential. */
export interface CredentialDocumentForm {
  readonly credentialId: number;
  readonly documents: File;
  readonly documentTypeId?: number | null;
}
