import { Subject } from 'rxjs';

/** One for each that a person waits for. */
const awaited = new Set<object>();

/**
 * While this runs, a call that breaks off isn't the end: whoever started it goes on, and tells how it ended. `work` can
 * ask whether somebody still waits: nothing goes on for who has tapped "Cancel".
 */
export async function follow<Result>(
  work: (isAwaited: () => boolean) => Promise<Result>,
): Promise<Result> {
  const own = {};
  awaited.add(own);
  try {
    return await work(() => awaited.has(own));
  } finally {
    awaited.delete(own);
  }
}

export const isFollowed = () => awaited.size > 0;

/** The person has stopped waiting, or has left. */
export const stopped = new Subject<void>();

export function stopWaiting(): void {
  awaited.clear();
  stopped.next();
}
