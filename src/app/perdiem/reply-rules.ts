import { type Observable, tap } from 'rxjs';

const no: readonly string[] = ['', 'false', 'null'];

/** For a reply that only says whether something was done, in whatever words. A "no" fails the call. */
export function orFail(reply: Observable<string>): Observable<string> {
  return reply.pipe(
    tap((text) => {
      if (no.includes(text.trim())) throw new Error('The platform has not done it.');
    }),
  );
}

/** For a record that must be there: a reply without it fails the call. */
export function filled<Reply>(reply: Observable<Reply>): Observable<Reply> {
  return reply.pipe(
    tap((record) => {
      if (Object.keys(record ?? {}).length === 0) throw new Error('The reply is empty.');
    }),
  );
}
