import { Service, inject } from '@angular/core';
import { type Observable, shareReplay } from 'rxjs';
import { SessionStore } from '../session/session-store';

/** Replies that hold for a whole session, like the lists to choose from: asked for once, given to all. */
@Service()
export class SharedReplies {
  private readonly session = inject(SessionStore);
  private readonly replies = new Map<string, Observable<unknown>>();

  /** A failed call is forgotten: the next one asks again. */
  once<Reply>(name: string, ask: () => Observable<Reply>): Observable<Reply> {
    const key = `${this.session.sessionNumber} ${name}`;
    const known = this.replies.get(key) as Observable<Reply> | undefined;
    if (known) return known;
    const reply = ask().pipe(shareReplay(1));
    this.replies.set(key, reply);
    return reply;
  }
}
