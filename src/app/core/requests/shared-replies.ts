import { Service } from '@angular/core';
import { type Observable, of, shareReplay, take, tap } from 'rxjs';
import { sessionState } from '../session/session-bound';
import { stopped } from './followed';

/** Lists to choose from, which hold for a whole session: asked for once, given to all. */
@Service()
export class SharedReplies {
  private readonly replies = sessionState(() => new Map<string, Observable<unknown>>());

  /** A failed call is forgotten, and so is a reply without any choice: the next one asks again. */
  once<Reply>(name: string, ask: () => Observable<Reply>): Observable<Reply> {
    const replies = this.replies();
    const known = replies.get(name) as Observable<Reply> | undefined;
    if (known) return known;
    const reply = ask().pipe(
      tap((lists) => {
        if (hasChoices(lists)) replies.set(name, of(lists));
        else replies.delete(name);
      }),
      // Whoever stops waiting ends the call, unless others still wait for it: the next one asks anew.
      shareReplay({ bufferSize: 1, refCount: true }),
    );
    replies.set(name, reply);
    // Others may still listen to a call that the person has given up: the next tap must not.
    stopped.pipe(take(1)).subscribe(() => {
      if (replies.get(name) === reply) replies.delete(name);
    });
    return reply;
  }
}

/** An empty or a foreign reply has none; kept, it would leave every picker of the session empty. */
export function hasChoices(lists: unknown): boolean {
  const isChoice = (list: unknown) => Array.isArray(list) && list.length > 0;
  return isChoice(lists) || Object.values(lists ?? {}).some(isChoice);
}
