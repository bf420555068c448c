import { computed, Service, signal } from '@angular/core';
import {
  distinctUntilChanged,
  filter,
  fromEvent,
  map,
  type Observable,
  skip,
  startWith,
} from 'rxjs';
import { formatDate, getDate } from './calculations';

const MINUTE = 60_000;

/** The present day, also for a page that lies open overnight. */
@Service()
export class Today {
  private readonly present = signal(formatDate(new Date()));

  /** "YYYY-MM-DD" */
  readonly day = this.present.asReadonly();
  /** Its beginning. */
  readonly date = computed(() => getDate(this.present()) ?? new Date());

  constructor() {
    const look = () => this.present.set(formatDate(new Date()));
    setInterval(look, MINUTE);
    // Who comes back to the app sees the right day at once.
    document.addEventListener('visibilitychange', look);
  }
}

/** The person comes back to the app: what is shown may have changed since. A page listens from its enter to its leave. */
export function cameBack(): Observable<unknown> {
  return fromEvent(document, 'visibilitychange').pipe(filter(() => !document.hidden));
}

/**
 * Emits today when the person comes back to an app that lay open overnight: what is shown would go on counting
 * from yesterday. A page listens from its enter to its leave.
 */
export function dayChanged(): Observable<string> {
  return cameBack().pipe(
    startWith(undefined),
    map(() => formatDate(new Date())),
    distinctUntilChanged(),
    skip(1),
  );
}
