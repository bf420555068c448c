import type {
  CredentialRecord,
  LicenseRecord,
} from '../../src/app/profile/credentials/credential-records.ts';
import { day } from './dates.ts';
import { labelOf, professions, states } from './masters.ts';
import { credentialOptions } from './profile-lists.ts';

/** The papers of a candidate, and the files that were uploaded with them. */
export interface Papers {
  credentials: CredentialRecord[];
  licenses: LicenseRecord[];
  /** By document id; sample documents are written when they are opened. */
  readonly files: Map<number, File>;
}

/** A record with what follows from its kind, and the day of expiry as lists show it. */
export const credentialRecord = (
  record: Pick<CredentialRecord, 'id' | 'credentialId'> & Partial<CredentialRecord>,
): CredentialRecord => {
  const option = credentialOptions.find((each) => each.value === record.credentialId);
  if (!option) throw new Error(`There is no credential ${record.credentialId}.`);
  const { certificate, hasAHA, label } = option;
  return {
    credential: label,
    certificate,
    hasAHA,
    expirationDate: null,
    modifiedDate: new Date().toISOString(),
    documents: [],
    ...record,
    expiryDateStr: record.expirationDate ?? null,
  };
};

export const licenseRecord = (
  record: Pick<LicenseRecord, 'candidateProfLicenseId' | 'professionId' | 'stateId'> &
    Partial<LicenseRecord>,
): LicenseRecord => ({
  temporaryLicense: false,
  pendingLicense: false,
  licenseUnderReviewOrSuspension: false,
  licenceCompact: false,
  deleteEnabled: true,
  documents: [],
  ...record,
  profession: labelOf(professions, record.professionId),
  state: labelOf(states, record.stateId),
});

const stateId = (code: string) => {
  const state = states.find((each) => each.code === code);
  if (!state) throw new Error(`There is no state ${code}.`);
  return state.value;
};

export const noPapers = (): Papers => ({ credentials: [], licenses: [], files: new Map() });

const TWO_YEARS = 730;

/** When the life support certificates expire: their compliance files say the same. */
export const lifeSupportEnds = { travelNurse: day(18), perDiemNurse: day(12) };

/**
 * Every case: valid, about to expire, pending, without a document, not to be deleted; and two that hold for two years,
 * by how many days ago they were renewed.
 */
export const allPapers = (renewed: {
  readonly pals: number;
  readonly california: number;
}): Papers => ({
  ...noPapers(),
  credentials: [
    credentialRecord({
      id: 501,
      credentialId: 301,
      ahaOption: 'YES',
      expirationDate: lifeSupportEnds.travelNurse,
      modifiedDate: `${day(-300)}T14:00:00Z`,
      documents: [
        { documentId: 601, documentName: 'BLS card, front.pdf' },
        { documentId: 602, documentName: 'BLS card, back.pdf' },
      ],
    }),
    credentialRecord({
      id: 502,
      credentialId: 302,
      ahaOption: 'YES',
      expirationDate: day(12),
      modifiedDate: `${day(-700)}T14:00:00Z`,
      documents: [{ documentId: 603, documentName: 'ACLS.pdf' }],
    }),
    credentialRecord({
      id: 503,
      credentialId: 303,
      expirationDate: day(TWO_YEARS - renewed.pals),
      modifiedDate: `${day(-renewed.pals)}T14:00:00Z`,
      documents: [{ documentId: 604, documentName: 'PALS.pdf' }],
    }),
    credentialRecord({ id: 504, credentialId: 322, modifiedDate: `${day(-90)}T14:00:00Z` }),
  ],
  licenses: [
    licenseRecord({
      candidateProfLicenseId: 521,
      professionId: 1,
      stateId: stateId('TX'),
      licenseNumber: 'RN 482913',
      expirationDate: day(500),
      licenceCompact: true,
      // Assignments hang on it.
      deleteEnabled: false,
      documents: [{ documentId: 611, documentName: 'Texas Board of Nursing.pdf' }],
    }),
    licenseRecord({
      candidateProfLicenseId: 522,
      professionId: 1,
      stateId: stateId('CO'),
      licenseNumber: 'RN-0197334',
      expirationDate: day(20),
    }),
    licenseRecord({
      candidateProfLicenseId: 523,
      professionId: 1,
      stateId: stateId('CA'),
      licenseNumber: '95117302',
      expirationDate: day(TWO_YEARS - renewed.california),
      licenseUnderReviewOrSuspension: true,
      notes: 'Reviewed in 2019 after a mix-up of names; closed without a finding.',
      documents: [{ documentId: 612, documentName: 'California license.pdf' }],
    }),
    licenseRecord({
      candidateProfLicenseId: 524,
      professionId: 1,
      stateId: stateId('NY'),
      pendingLicense: true,
    }),
  ],
});

/** What local per-diem work asks for. */
export const fewPapers = (): Papers => ({
  ...noPapers(),
  credentials: [
    credentialRecord({
      id: 541,
      credentialId: 301,
      ahaOption: 'YES',
      expirationDate: lifeSupportEnds.perDiemNurse,
    }),
  ],
  licenses: [
    licenseRecord({
      candidateProfLicenseId: 551,
      professionId: 1,
      stateId: stateId('IL'),
      licenseNumber: '041.482210',
      expirationDate: day(330),
    }),
  ],
});

export const isValid = ({ expirationDate }: { readonly expirationDate?: string | null }) =>
  !expirationDate || expirationDate >= day(0);

/** The file holds the certificate that jobs know by this short name, and will after this day. */
export function holdsCertificate({ credentials }: Papers, name: string, after = ''): boolean {
  return credentials.some(
    (each) =>
      each.credential.includes(`(${name})`) &&
      isValid(each) &&
      (!each.expirationDate || each.expirationDate > after),
  );
}

/** The ids of the states whose licence the candidate has and may use. */
export function licensedStates({ licenses }: Papers): readonly number[] {
  return licenses
    .filter((each) => isValid(each) && !each.pendingLicense)
    .map((each) => each.stateId);
}
