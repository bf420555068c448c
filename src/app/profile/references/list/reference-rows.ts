import { formatDate } from '@app/core/calculations';
import { showInMask } from '@app/ui/text-field/mask';
import type { ReferenceRecord } from '../reference-records';

/** What the list says of a reference, below the name. */
export function referenceLines(record: ReferenceRecord, isTitleVisible: boolean): string[] {
  const { canWeContact, lastModifiedDate, referencePhone } = record;
  const changed = formatDate(lastModifiedDate, 'MM/YYYY');
  const lines = [
    isTitleVisible ? record.title : record.referenceTitle,
    referencePhone && showInMask(referencePhone, '(000) 000-0000'),
    record.facilityName,
    canWeContact != null && `Contact: ${canWeContact ? 'Yes' : 'No'}`,
    changed && `Updated: ${changed}`,
  ];
  return lines.filter((line): line is string => Boolean(line));
}

export const fullName = ({ firstName, lastName }: ReferenceRecord): string =>
  [firstName, lastName].filter(Boolean).join(' ');
