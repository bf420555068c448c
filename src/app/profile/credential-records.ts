import type { SelectOption } from '../core/select-option.ts';

export interface StoredDocument {
  readonly documentId: number;
  readonly documentName: string;
}

/** A professional licence. Days are "YYYY-MM-DD". A save sends the fields as a form. */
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
  readonly documents?: readonly StoredDocument[] | null;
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
  /** "YYYY-MM-DD" */
  readonly expirationDate: string | null;
  readonly expiryDateStr?: string | null;
  readonly modifiedDate?: string | null;
  readonly ahaOption?: 'YES' | 'NO' | null;
  readonly documents: readonly StoredDocument[];
  /** Where it is signed, when it needs a signature. */
  readonly sertifiLink?: string | null;
}
