/** A document to be signed: a row of the caller's list. */
export interface SertifiDocument {
  readonly label: string;
  readonly candidateCertificateId?: number | null;
  readonly candidateCredentialId?: number | null;
  /** The application that it belongs to, if any. */
  readonly jobSubmittalId?: number | null;
  /** Shown in place of the usual text when the signature is missing. */
  readonly errorMessage?: string | null;
  readonly sertifiSigned?: boolean;
  readonly lastModifiedZonedDate?: string | null;
  /** Where it is signed; not every one has it before somebody asks for it. */
  readonly sertifiLink?: string | null | undefined;
  /** Comes together with the link. */
  readonly sertifiSignatureId?: string | null | undefined;
}
