import { prnComplianceDocRef, uploadIds } from './compliance-doc-ref';

describe('address of a per-diem compliance item', () => {
  it.each([
    {
      ids: {
        candidateClientSpecialtyCredId: 1,
        candidateCredentialId: 2,
        candidateClientSpecialtyId: 9,
      },
      ref: ['candidateClientSplCredentials', 1, 9],
      credentialId: 70,
    },
    {
      ids: { candidateClientSpecialtyProfLicId: 3, candidateClientSpecialtyId: 9 },
      ref: ['candidateClientSplProfLicenses', 3, 9],
      credentialId: 3,
    },
    {
      ids: { candidateClientSpecialtyProfLicId: 3, candidateLicId: 4 },
      ref: ['candidateProfLicenses', 3, 3],
      credentialId: 3,
    },
    {
      ids: { candidateCertificateId: 5, candidateClientSpecialtyId: 9 },
      ref: ['candidateCertificates', 5, 5],
      credentialId: 70,
    },
  ])('is $ref for $ids', ({ ids, ref, credentialId }) => {
    const item = { label: 'Item', entityId: 70, ...ids };
    const found = prnComplianceDocRef(item);
    expect(found && [found.type, found.id, found.specialtyId]).toEqual(ref);
    expect(found && uploadIds(item, found).credentialId).toBe(credentialId);
  });

  it('is unknown without an id', () => {
    expect(prnComplianceDocRef({ label: 'Item' })).toBeUndefined();
  });
});
