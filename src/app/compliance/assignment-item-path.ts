import type { ComplianceItem } from './compliance-list';

/** How the calls of an assignment's file name an item. */
export interface ComplianceItemPath {
  readonly type: string;
  /** None for an item that can't be named: its calls fail. */
  readonly id: number | undefined;
}

const credential = { type: 'jobSubmittalCredentials', name: 'jobSubmittalCredentialId' } as const;
const license = { type: 'jobSubmittalProfLics', name: 'jobSubmittalProfLicId' } as const;
const certificate = { type: 'jobSubmittalCerts', name: 'jobSubmittalCertId' } as const;

/** For its documents and dates. */
export const itemPath = (item: ComplianceItem): ComplianceItemPath =>
  firstNamed(item, [credential, license, certificate]);

/** To complete it. Where an item has several ids, the platform looks at the certificate first. */
export const completionPath = (item: ComplianceItem): ComplianceItemPath =>
  firstNamed(item, [credential, certificate, license]);

function firstNamed(
  item: ComplianceItem,
  kinds: readonly (typeof credential | typeof license | typeof certificate)[],
): ComplianceItemPath {
  const found = kinds.find(({ name }) => item[name]);
  return { type: found?.type ?? '', id: (found && item[found.name]) ?? undefined };
}
