import { inject } from '@angular/core';
import { Drafts } from '../session/drafts';
import { sessionState } from '../session/session-bound';
import type { DraftKey } from '../storage/storage-keys';

interface Steps<Rest> {
  readonly kind: DraftKey;
  /** Fails while nobody can tell. */
  readonly hasArrived: (id: number) => Promise<boolean>;
  readonly complete: (id: number, rest: Rest) => unknown;
  /** It never arrived, and nobody has said so yet: `forget` it where somebody has. */
  readonly tellLost: (rest: Rest) => unknown;
}

/**
 * What is still to be done once something has arrived. It is noted before that is sent, for a phone may end the app
 * while nobody can tell what has become of it; `resume` does it then.
 */
export class RestOfSending<Rest> {
  private readonly drafts = inject(Drafts);

  /** Whoever has sent these waits for what becomes of them. */
  private readonly awaited = sessionState((): ReadonlyMap<number, Rest | undefined> => new Map());

  constructor(private readonly steps: Steps<Rest>) {}

  note(id: number, rest: Rest): void {
    this.hold(id, rest);
    this.drafts.set(this.steps.kind, id, rest);
  }

  /** Until `release`, `resume` leaves alone what may be noted of it. */
  hold(id: number, rest?: Rest): void {
    this.awaited.update((known) => new Map(known).set(id, rest));
  }

  /** Nobody waits for it any more: what is noted of it is left to the next `resume`. */
  release(id: number): void {
    this.awaited.update((known) => new Map([...known].filter(([each]) => each !== id)));
  }

  forget(id: number): void {
    this.release(id);
    this.drafts.drop(this.steps.kind, id);
  }

  /** For who goes on with it; none when another try of the same has done so. */
  take(id: number): Rest | undefined {
    const rest = this.awaited().get(id);
    this.forget(id);
    return rest;
  }

  /** What can't be asked now waits for the next time. */
  async resume(): Promise<void> {
    const { kind, hasArrived, complete, tellLost } = this.steps;
    const left = this.drafts.namesOf(kind).map(Number);
    const isLeft = (id: number) => !this.awaited().has(id);
    for (const id of left.filter(isLeft)) {
      const isThere = await hasArrived(id).catch(() => undefined);
      const rest = this.drafts.get<Rest>(kind, id);
      if (isThere === undefined || rest === undefined || !isLeft(id)) continue;
      this.forget(id);
      await (isThere ? complete(id, rest) : tellLost(rest));
    }
  }
}
