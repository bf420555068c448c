import { Subject } from 'rxjs';

/** One for each piece of work that a person waits for. */
const awaited = new Set<object>();

/**
 * Runs work that tells by itself how it has ended: a lost network has no notice of its own meanwhile, and "Cancel" ends
 * the calls that save. `work` can ask whether the person still waits, and stops where nobody does.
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
