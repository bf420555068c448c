import type { SelectOption } from '../core/select-option.ts';

/** Whether the candidate stays longer, or comes back. */
export type ExtensionAnswer = 'YES' | 'NO' | 'UNSURE';

export const ExtensionDurationOptions: readonly SelectOption[] = [
  { value: 'DAYS', label: 'Day(s)' },
  { value: 'WEEKS', label: 'Week(s)' },
  { value: 'MONTHS', label: 'Month(s)' },
  { value: 'YEARS', label: 'Year(s)' },
];

/** The candidate's answer for one assignment; the first and every later one are saved alike. */
export interface ExtensionRequest {
  /** Days off during the extension, as JSON text of a list of "MM/DD/YYYY"; null when none was ever chosen. */
  readonly timeOfRequest: string | null;
  readonly length: string | number | null;
  /** One of `ExtensionDurationOptions`. */
  readonly durationType: string | null;
  readonly specialRequest: string | null;
  readonly extensionRequest: ExtensionAnswer | null;
  /** The reason for a "no", or what an undecided candidate wants to say. */
  readonly note: string | null;
  readonly jobSubmittalId: number;
}

export interface StoredExtension extends Partial<ExtensionRequest> {
  readonly submittedDate?: string | null;
  readonly updatedDate?: string | null;
}

/** What the platform suggests for an extension. */
export interface ExtensionMasterData {
  readonly length?: number | null;
  /** One of `ExtensionDurationOptions`. */
  readonly durationTypeId?: string | null;
}

/** The candidate would like to work at a facility again. */
export interface ReturnInterestRequest extends Pick<
  ExtensionRequest,
  'length' | 'durationType' | 'specialRequest' | 'note' | 'jobSubmittalId'
> {
  /** "YYYY-MM-DD" */
  readonly preferredStartDate: string | null;
  readonly interestInReturning: ExtensionAnswer;
}
