import { HttpErrorResponse } from '@angular/common/http';

export interface SendSteps<Reply, Found> {
  /**
   * Looks for what the last try may have stored. Something that was there before the first try never counts:
   * see `newSince`.
   */
  readonly arrived?: () => Promise<Found | undefined>;
  /** Gets what has arrived already: to change it, or to leave it at that. */
  readonly send: (arrived: Found | undefined) => Promise<Reply>;
}

/** The platform itself has spoken, if only to refuse. Everything else says nothing of what it has stored. */
export function isAnswer(error: unknown): boolean {
  return error instanceof HttpErrorResponse && error.status >= 400 && error.status < 500;
}

/**
 * A call that may be tried again and yet reaches the platform once. A try whose answer was lost may have arrived:
 * until the call has succeeded, each next try asks first. What it finds isn't remembered: a page that Ionic keeps
 * may have begun another record meanwhile. Until it is known, nothing is sent again.
 */
export function sendOnce<Reply, Found>({
  arrived,
  send,
}: SendSteps<Reply, Found>): () => Promise<Reply> {
  let mayHaveArrived = false;
  return async () => {
    const found = mayHaveArrived ? await arrived?.() : undefined;
    try {
      const reply = await send(found);
      mayHaveArrived = false;
      return reply;
    } catch (error) {
      mayHaveArrived ||= !isAnswer(error);
      throw error;
    }
  };
}

/**
 * For `arrived`: the record that wasn't among `first` when the form was opened. `load` is called when an answer was
 * lost; where the form doesn't need the list itself, also at once, beside whatever else it needs.
 */
export function newSince<Found extends object>(
  load: () => Promise<readonly Found[]>,
  id: NoInfer<keyof Found>,
  first?: Promise<readonly Found[]>,
): () => Promise<Found | undefined> {
  const ids = async () => new Set((await (first ?? load())).map((each) => String(each[id])));
  const known = ids().catch(() => undefined);
  return async () => {
    const before = await known;
    // Nobody can tell then which of them is new: better one twice than another one lost.
    return before && (await load()).find((each) => !before.has(String(each[id])));
  };
}
