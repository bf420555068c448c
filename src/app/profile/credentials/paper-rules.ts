import { formatDate, getDate, isoDay } from '@app/core/calculations';
import { getDataByValue } from '@app/core/profile/master-data-rules';
import type { StateOption } from '@app/core/profile/profile-master-data';
import { isSameId } from '@app/core/same-id';
import type { SelectOption } from '@app/core/select-option';
import { updatedLine } from '../updated-line';
import type {
  CredentialDocument,
  CredentialOption,
  CredentialRecord,
  LicenseRecord,
} from './credential-records';

/** A credential or licence, as its list shows it. */
export interface PaperRow {
  /** In the address of its form. */
  readonly id: number;
  readonly title: string;
  readonly lines: readonly string[];
  readonly isExpired: boolean;
  /** The state hasn't issued it yet. */
  readonly isPending?: boolean;
  readonly canDelete: boolean;
}

/** The same in the resume, among schools and employments. */
export function credentialInResume(record: CredentialRecord, today: Date): PaperRow {
  const { expiryDateStr, modifiedDate } = record;
  return {
    ...credentialRow(record, today),
    lines: [...lines(['Expire:', expiryDateStr]), ...updatedLine(modifiedDate)],
  };
}

export function licenseInResume(record: LicenseRecord, today: Date): PaperRow {
  const { expirationDate, licenseNumber, profession, state } = record;
  const facts = [
    state && `State ${state}`,
    profession && `Profession ${profession}`,
    licenseNumber,
    ...lines(['Expire', expirationDate]),
  ].flatMap((fact) => fact || []);
  const [title = 'License', ...others] = facts;
  return { ...licenseRow(record, today), title, lines: others };
}

export function credentialRow(record: CredentialRecord, today: Date): PaperRow {
  const { credential, credentialId, expirationDate, expiryDateStr, modifiedDate } = record;
  return {
    id: credentialId,
    title: credential,
    lines: [...updatedLine(modifiedDate), ...lines(['Expiration:', expiryDateStr])],
    isExpired: isBefore(expirationDate, today),
    canDelete: false,
  };
}

export function licenseRow(record: LicenseRecord, today: Date): PaperRow {
  const { deleteEnabled = false, expirationDate, licenseNumber } = record;
  const { pendingLicense, profession, state } = record;
  return {
    id: record.candidateProfLicenseId,
    title: state ? [state, profession].filter(Boolean).join(' ') : 'License',
    lines: [...lines(['Expiration:', expirationDate]), ...(licenseNumber ? [licenseNumber] : [])],
    isExpired: isBefore(expirationDate, today),
    isPending: pendingLicense ?? false,
    canDelete: deleteEnabled,
  };
}

/** What can still be added: nobody holds the same credential twice. */
export function offeredCredentials(
  options: readonly CredentialOption[],
  held: readonly CredentialRecord[],
): readonly CredentialOption[] {
  return options.filter(({ value }) => !held.some((each) => isSameId(each.credentialId, value)));
}

/** A state has one licence, whatever the profession. */
export function offeredStates(
  states: readonly StateOption[],
  held: readonly LicenseRecord[],
): readonly StateOption[] {
  return states.filter(({ value }) => !held.some((each) => isSameId(each.stateId, value)));
}

/** Who has told the agency no professions can choose among all. */
export function offeredProfessions(
  professions: readonly SelectOption[],
  own: readonly number[] | null | undefined,
): readonly SelectOption[] {
  return own ? professions.filter(({ value }) => own.some((id) => id === value)) : professions;
}

/** The state takes part in a licence that holds in several, for this profession. */
export function canBeCompact(
  states: readonly StateOption[],
  license: { readonly stateId: number | null; readonly professionId: number | null },
): boolean {
  const { compactProfessionId } = getDataByValue(states, license.stateId) ?? {};
  return compactProfessionId?.some((id) => id === license.professionId) ?? false;
}

export interface Papers {
  readonly documents?: readonly CredentialDocument[] | null;
}

/** The file has come to the record since the form was opened; an older one may have the same name. */
export function isStored({ name }: File, now: Papers | undefined, before?: Papers): boolean {
  const known = before?.documents?.map(({ documentId }) => documentId) ?? [];
  return (
    now?.documents?.some(
      ({ documentId, documentName }) => documentName === name && !known.includes(documentId),
    ) ?? false
  );
}

export function withoutDocument<Paper extends Papers>(
  papers: readonly Paper[],
  documentId: number,
): Paper[] {
  return papers.map((paper) => ({
    ...paper,
    documents: paper.documents?.filter((each) => each.documentId !== documentId),
  }));
}

function lines(...days: readonly [name: string, day: string | null | undefined][]): string[] {
  return days.flatMap(([name, day]) => (day ? [`${name} ${month(day)}`] : []));
}

/** The platform may also say in words when something expires. */
function month(day: string): string {
  return formatDate(getDate(day) ?? day, 'MM/YYYY') ?? day;
}

function isBefore(day: string | null | undefined, today: Date): boolean {
  return Boolean(day) && isoDay(String(day)) < formatDate(today);
}
