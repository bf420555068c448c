import { type Observable, tap } from 'rxjs';

/** For a reply that only says whether something was done, in whatever words. A "no" fails the call. */
export function orFail(reply: Observable<string>): Observable<string> {
  return failOn(['', 'false', 'null'], reply);
}

/** The same for what may be done without a word. */
export function orFailOnNo(reply: Observable<string>): Observable<string> {
  return failOn(['false'], reply);
}

function failOn(no: readonly string[], reply: Observable<string>): Observable<string> {
  return reply.pipe(
    tap((text) => {
      if (no.includes(text.trim())) throw new Error('The platform has not done it.');
    }),
  );
}

/** For a record that nothing can be done without: a reply that lacks it, or this field of it, fails the call. */
export function filled<Reply>(
  reply: Observable<Reply>,
  field?: keyof NonNullable<Reply>,
): Observable<Reply> {
  return reply.pipe(
    tap((record) => {
      const content = field ? record?.[field] : Object.keys(record ?? {}).length;
      if (!content) throw new Error('The reply is empty.');
    }),
  );
}
