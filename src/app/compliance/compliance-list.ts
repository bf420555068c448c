/** What an agency or a facility needs from a candidate, by how far each thing is. */
export interface ComplianceList {
  readonly missing?: readonly ComplianceItem[] | null;
  readonly pendingReview?: readonly ComplianceItem[] | null;
  readonly expiredExpiring?: readonly ComplianceItem[] | null;
  readonly completed?: readonly ComplianceItem[] | null;
  /** 0 to 100 */
  readonly compliancePercent?: number;
  /** The candidate is cleared to work there. */
  readonly fileComplete?: boolean;
  /** Until then it has to be complete: "YYYY-MM-DD". */
  readonly fileDueDate?: string | null;
}

/** One requirement. Days are "YYYY-MM-DD". */
export interface ComplianceItem {
  readonly label: string | null;
  /** 1 to perform, 2 to hand in, 3 to sign. */
  readonly section?: number;
  readonly declinedReason?: string | null;
  readonly mobileStatus?: string | null;
  readonly clientNote?: string | null;
  readonly mobileNotes?: string | null;
  readonly uploadedDate?: string | null;
  readonly mobileStatusDate?: string | null;
  readonly expiryDate?: string | null;
  readonly expired?: boolean;
  readonly expiring?: boolean;
  readonly expirationDateRequired?: boolean;
  readonly disableMobileUpload?: boolean;
  /** Until when the candidate means to complete it. */
  readonly committedDate?: string | null;
  readonly sertifiLink?: string | null;
  readonly sertifiSignatureId?: string | null;
  readonly sertifiSigned?: boolean;

  /** Of an assignment's file. */
  readonly jobSubmittalId?: number | null;
  readonly jobSubmittalCredentialId?: number | null;
  readonly jobSubmittalProfLicId?: number | null;
  readonly jobSubmittalCertId?: number | null;

  /** Of a per-diem file. */
  readonly candidateClientSpecialtyCredId?: number | null;
  readonly candidateClientSpecialtyCertId?: number | null;
  readonly candidateClientSpecialtyProfLicId?: number | null;
  readonly candidateClientSpecialtyId?: number | null;
  readonly candidateCredentialId?: number | null;
  readonly candidateCertificateId?: number | null;
  readonly candidateLicId?: number | null;
  /** The credential or certificate behind it. */
  readonly entityId?: number | null;
}

/** Until when the candidate means to complete an item: "YYYY-MM-DD". */
export interface CommittedDateRequest {
  readonly committedDate: string | null;
}

/** An assignment with how far its file is. */
export interface AssignmentCompliance {
  readonly jobId: number;
  readonly jobSubmittalId: number;
  readonly jobStatus: 'ACTIVE' | 'BOOKED' | 'PERM_STARTS';
  readonly clientName: string;
  /** "YYYY-MM-DD" */
  readonly fileDueDate?: string | null;
  readonly fileComplete?: boolean;
  /** 0 to 100 */
  readonly compliancePercentage?: number | null;
  readonly profession?: string;
  readonly specialty?: string;
  readonly declinedCompliance?: boolean;
  /** How many things are missing. */
  readonly complianceDetails?: { readonly missing?: number | null } | null;
}
