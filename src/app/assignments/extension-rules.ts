import type {
  ExtensionAnswer,
  ExtensionMasterData,
  ExtensionRequest,
  ReturnInterestRequest,
  StoredExtension,
} from './extension-records';

/** What the form about an extension or a return holds. */
export interface ExtensionFields {
  /** "MM/DD/YYYY"; null when none was ever chosen. */
  readonly daysOff: readonly string[] | null;
  /** "YYYY-MM-DD", only for a return. */
  readonly startDate: string | null;
  readonly length: string | number | null;
  readonly durationType: string | null;
  readonly specialRequest: string | null;
  readonly note: string | null;
}

/** The list is stored as JSON text; old records hold other things too. */
export function readDaysOff(text: string | null | undefined): string[] | null {
  if (!text || text === 'Invalid date') return null;
  let days: unknown;
  try {
    days = JSON.parse(text);
  } catch {
    days = text;
  }
  return days === null ? null : [days].flat().map(String);
}

/** What the form for an answer begins with: the last answer, else what the platform suggests. */
export function firstFields(
  answer: ExtensionAnswer,
  stored: StoredExtension = {},
  master: ExtensionMasterData = {},
): ExtensionFields {
  const isKnown = Boolean(stored.length && stored.durationType);
  const suggested = answer === 'YES' ? master : {};
  return {
    daysOff: isKnown ? readDaysOff(stored.timeOfRequest) : null,
    startDate: null,
    length: (isKnown ? stored.length : suggested.length) ?? null,
    durationType: (isKnown ? stored.durationType : suggested.durationTypeId) ?? null,
    specialRequest: (isKnown && stored.specialRequest) || null,
    // What an undecided candidate has noted is no reason to say no.
    note: (stored.extensionRequest === answer && stored.note) || null,
  };
}

export function toExtensionRequest(
  fields: ExtensionFields,
  extensionRequest: ExtensionAnswer,
  jobSubmittalId: number,
): ExtensionRequest {
  const { daysOff, length, durationType, specialRequest, note } = fields;
  return {
    timeOfRequest: daysOff && JSON.stringify(daysOff),
    length,
    durationType,
    specialRequest,
    extensionRequest,
    note,
    jobSubmittalId,
  };
}

/** Whether the platform holds the answer as it was sent; it may write a number as a text. */
export function saysTheSame(stored: StoredExtension, sent: ExtensionRequest): boolean {
  const names = [
    ...(['extensionRequest', 'length', 'durationType'] as const),
    ...(['specialRequest', 'timeOfRequest', 'note'] as const),
  ];
  return names.every((name) => String(stored[name] ?? '') === String(sent[name] ?? ''));
}

export function toReturnInterest(
  { length, durationType, specialRequest, note, startDate }: ExtensionFields,
  jobSubmittalId: number,
): ReturnInterestRequest {
  return {
    length,
    durationType,
    specialRequest,
    note,
    jobSubmittalId,
    preferredStartDate: startDate,
    interestInReturning: 'YES',
  };
}
