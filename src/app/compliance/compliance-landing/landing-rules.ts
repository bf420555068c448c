import {
  ICON_COMPLIANCE_COMPLETED,
  ICON_COMPLIANCE_DECLINED,
  ICON_COMPLIANCE_MISSING,
  ICON_COMPLIANCE_PENDING,
} from '@app/core/app-icons';
import type { PreferredClientCompliance } from '@app/search/facility-records';
import type { AssignmentCompliance, ComplianceItem, ComplianceList } from '../compliance-list';
import { type CardKind, type ComplianceCard, ComplianceSection, toCard } from '../compliance-rules';

/** Documents that belong to no facility yet: each can be handed in at once. */
export function groupGeneralCompliance(file: ComplianceList): readonly ComplianceCard[] {
  const cards = (items: readonly ComplianceItem[] | null | undefined, kind: CardKind) =>
    (items ?? []).map((item): ComplianceCard => ({ ...toCard(item, kind), action: 'upload' }));
  const uploads = file.missing?.filter(({ section }) => section === ComplianceSection.Upload);
  return [
    ...cards(file.expiredExpiring, 'expired'),
    ...cards(uploads, 'open'),
    ...cards(file.pendingReview, 'review'),
    ...cards(file.completed, 'completed'),
  ];
}

/** What is handed in here counts for the candidate, whichever facility has asked for it. */
export function ofCandidate(file: ComplianceList): ComplianceList {
  const change = (items: readonly ComplianceItem[] | null | undefined) =>
    items?.map((item) => ({
      ...item,
      candidateClientSpecialtyCertId: null,
      candidateClientSpecialtyCredId: null,
      candidateClientSpecialtyId: null,
      candidateClientSpecialtyProfLicId: null,
    })) ?? null;
  return {
    ...file,
    missing: change(file.missing),
    expiredExpiring: change(file.expiredExpiring),
  };
}

/**
 * Several facilities may ask for the same document: each of its cards then names its own. Of per-diem documents
 * the platform doesn't tell for which facility they are.
 */
export function withFacilities(
  cards: readonly ComplianceCard[],
  contracts: readonly AssignmentCompliance[],
): readonly ComplianceCard[] {
  const facilityOf = ({ jobSubmittalId }: ComplianceItem) =>
    jobSubmittalId
      ? contracts.find((each) => each.jobSubmittalId === jobSubmittalId)?.clientName
      : 'Per Diem';
  return cards.map((card) => {
    const alike = cards.filter(({ item }) => item.label === card.item.label);
    const facilities = new Set(alike.map(({ item }) => facilityOf(item)));
    return facilities.size > 1 ? { ...card, facility: facilityOf(card.item) } : card;
  });
}

/** A facility with one row for each specialty. */
interface PrnClientComplianceGroup {
  readonly candidateClientId: number | undefined;
  readonly clientName: string;
  readonly credentials: readonly PreferredClientCompliance[];
}

export function groupByClient(
  rows: readonly PreferredClientCompliance[],
): readonly PrnClientComplianceGroup[] {
  const groups = new Map<number | undefined, PreferredClientCompliance[]>();
  for (const row of rows) {
    groups.set(row.candidateClientId, [...(groups.get(row.candidateClientId) ?? []), row]);
  }
  return [...groups]
    .map(([candidateClientId, credentials]) => ({
      candidateClientId,
      clientName: credentials[0]?.clientName ?? '',
      credentials: credentials.sort(
        (a, b) => compare(a.profession, b.profession) || compare(a.specialty, b.specialty),
      ),
    }))
    .sort((a, b) => compare(a.clientName, b.clientName));
}

/** A file may be for a profession as a whole, without a specialty. */
const compare = (a: string | null | undefined, b: string | null | undefined) =>
  (a ?? '').localeCompare(b ?? '');

/** How far a file is, in one line. */
export interface FileStatus {
  readonly text: string;
  readonly icon: string;
  readonly percent: number;
}

export function contractStatus(contract: AssignmentCompliance): FileStatus {
  const percent = contract.compliancePercentage ?? 0;
  const missing = (contract.complianceDetails?.missing ?? 0) > 0 || percent < 100;
  return fileStatus(percent, contract.declinedCompliance, missing);
}

export function facilityStatus(row: PreferredClientCompliance): FileStatus {
  return fileStatus(row.percentCompliance || 0, row.declinedCompliance, row.missingCompliance);
}

function fileStatus(percent: number, isDeclined = false, isMissing = false): FileStatus {
  if (percent === 100) return { text: 'Completed', icon: ICON_COMPLIANCE_COMPLETED, percent };
  if (isDeclined) return { text: 'Declined', icon: ICON_COMPLIANCE_DECLINED, percent };
  return isMissing
    ? { text: 'Missing', icon: ICON_COMPLIANCE_MISSING, percent }
    : { text: 'In Review', icon: ICON_COMPLIANCE_PENDING, percent };
}
