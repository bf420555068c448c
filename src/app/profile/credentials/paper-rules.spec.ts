import type { CredentialRecord, LicenseRecord } from './credential-records';
import {
  canBeCompact,
  credentialRow,
  isStored,
  licenseInResume,
  licenseRow,
  offeredProfessions,
} from './paper-rules';

const today = new Date(2026, 4, 15);

describe('the row of a credential', () => {
  const bls: CredentialRecord = {
    id: 7,
    credentialId: 301,
    credential: 'BLS',
    certificate: true,
    expirationDate: null,
    documents: [],
  };

  it.each([
    [{}, [], false],
    [{ modifiedDate: '2026-03-15T02:10:00Z' }, ['Updated 03/2026'], false],
    [{ expirationDate: '2026-05-15', expiryDateStr: '05/15/2026' }, ['Expiration: 05/2026'], false],
    [{ expirationDate: '2026-05-14', expiryDateStr: '2026-05-14' }, ['Expiration: 05/2026'], true],
    [{ expiryDateStr: 'Does not expire' }, ['Expiration: Does not expire'], false],
  ])('of %o reads %o', (more, lines, isExpired) => {
    const row = credentialRow({ ...bls, ...more }, today);
    expect(row).toMatchObject({ title: 'BLS', lines, isExpired });
  });
});

it('lists a licence with what is known of it', () => {
  const license: LicenseRecord = {
    candidateProfLicenseId: 5,
    professionId: 1,
    profession: 'Registered Nurse',
    stateId: 44,
    state: 'Texas',
    licenseNumber: 'RN 1',
    expirationDate: '2026-01-31T00:00:00',
    deleteEnabled: true,
  };
  expect(licenseRow(license, today)).toEqual({
    id: 5,
    title: 'Texas Registered Nurse',
    lines: ['Expiration: 01/2026', 'RN 1'],
    isExpired: true,
    isPending: false,
    canDelete: true,
  });
  expect(licenseInResume(license, today)).toMatchObject({
    title: 'State Texas',
    lines: ['Profession Registered Nurse', 'RN 1', 'Expire 01/2026'],
  });
});

it('offers the own professions, and all when the candidate has named none', () => {
  const professions = [
    { value: 1, label: 'Registered Nurse' },
    { value: 2, label: 'Physician' },
  ];
  expect(offeredProfessions(professions, [2])).toEqual(professions.slice(1));
  expect(offeredProfessions(professions, [])).toEqual([]);
  expect(offeredProfessions(professions, null)).toEqual(professions);
});

it('asks for a compact licence only where the state has one for the profession', () => {
  const states = [
    { value: 44, label: 'Texas', code: 'TX', compactProfessionId: [1, 2] },
    { value: 5, label: 'California', code: 'CA' },
  ];
  const asks = (stateId: number | null, professionId: number | null) =>
    canBeCompact(states, { stateId, professionId });
  expect([asks(44, 1), asks(44, 3), asks(5, 1), asks(44, null), asks(null, 1)]).toEqual([
    ...[true, false, false, false, false],
  ]);
});

it('takes a file for stored only when it came after those that were there', () => {
  const card = (documentId: number) => ({ documentId, documentName: 'card.pdf' });
  const file = new File([], 'card.pdf');
  const before = { documents: [card(1)] };
  expect(isStored(file, before, before)).toBe(false);
  expect(isStored(file, { documents: [card(1), card(2)] }, before)).toBe(true);
  expect(isStored(file, { documents: [card(1)] })).toBe(true);
});
