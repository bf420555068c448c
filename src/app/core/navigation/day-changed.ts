import { type Observable, distinctUntilChanged, fromEvent, map, skip, startWith } from 'rxjs';
import { formatDate } from '../calculations';

/**
 * Emits today when the person comes back to an app that lay open overnight: what is shown would go on counting
 * from yesterday. A page listens from its enter to its leave.
 */
export function dayChanged(): Observable<string> {
  return fromEvent(document, 'visibilitychange').pipe(
    startWith(undefined),
    map(() => formatDate(new Date())),
    distinctUntilChanged(),
    skip(1),
  );
}
