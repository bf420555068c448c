import type { ComplianceItem } from './compliance-list';

/** How the per-diem calls name a compliance item. */
export interface PrnComplianceDocRef {
  readonly type: string;
  readonly id: number;
  /** The facility's specialty that the item belongs to; the item's own id where it belongs to none. */
  readonly specialtyId: number | null;
}

/** Items of a facility's file come before those of the candidate. None for an item without any id. */
export function prnComplianceDocRef(item: ComplianceItem): PrnComplianceDocRef | undefined {
  const specialtyId = item.candidateClientSpecialtyId ?? null;
  const license = item.candidateClientSpecialtyProfLicId;
  const ofFacility = [
    { type: 'candidateClientSplCredentials', id: item.candidateClientSpecialtyCredId },
    { type: 'candidateClientSplCertificates', id: item.candidateClientSpecialtyCertId },
    { type: 'candidateClientSplProfLicenses', id: specialtyId && license },
  ].map((each) => ({ ...each, specialtyId }));
  const ofCandidate = [
    { type: 'candidateCredentials', id: item.candidateCredentialId },
    { type: 'candidateCertificates', id: item.candidateCertificateId },
    { type: 'candidateProfLicenses', id: license ?? item.candidateLicId },
  ].map((each) => ({ ...each, specialtyId: each.id ?? null }));
  return [...ofFacility, ...ofCandidate].find((each): each is PrnComplianceDocRef =>
    Boolean(each.id),
  );
}

/** What an upload names beside the documents. */
export function uploadIds(item: ComplianceItem, ref: PrnComplianceDocRef) {
  const isLicense = ref.type.endsWith('ProfLicenses');
  return {
    credentialId: isLicense ? ref.id : item.entityId,
    clientCandidateSpecialtyId: ref.specialtyId,
  };
}
