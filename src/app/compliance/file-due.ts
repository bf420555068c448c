import type { AssignmentCard } from '@app/core/api/assignment-card';
import { daysUntil } from '@app/core/calculations';

/** What tells when an assignment's compliance file has to be complete. */
export type DueFile = Pick<AssignmentCard, 'jobStatus' | 'fileDueDate' | 'fileComplete'>;

/** A file's due date in words; both texts are empty when nothing is due. */
interface FileDueStatus {
  readonly msg: string;
  /** For screens that colour the whole line. */
  readonly color: 'red' | '';
}

const sentence = {
  today: 'File due today!',
  past: 'File past due!',
  soon: 'File due in',
  unit: 'day(s)',
};
const title = {
  today: 'File Due Today',
  past: 'File Past Due',
  soon: 'File Due In',
  unit: 'Day(s)',
};

/** Only a booked assignment waits for its file. */
export function daysUntilFileDue(file: DueFile, today?: Date): number | undefined {
  const { jobStatus, fileDueDate, fileComplete } = file;
  if (jobStatus !== 'BOOKED' || !fileDueDate || fileComplete) return undefined;
  return daysUntil(fileDueDate, today);
}

/** `inTitleCase`: as the per-diem file of a facility writes it. */
export function getFileDueDays(
  file: DueFile,
  { today, inTitleCase = false }: { today?: Date; inTitleCase?: boolean } = {},
): FileDueStatus {
  const days = daysUntilFileDue(file, today);
  const words = inTitleCase ? title : sentence;
  if (days === undefined) return { msg: '', color: '' };
  if (days > 0) return { msg: `${words.soon} ${days} ${words.unit}`, color: '' };
  return { msg: days === 0 ? words.today : words.past, color: 'red' };
}
