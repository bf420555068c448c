import { Service, signal } from '@angular/core';
import { formatDate } from './calculations';

const MINUTE = 60_000;

/** The present day, also for a page that lies open overnight. */
@Service()
export class Today {
  private readonly present = signal(formatDate(new Date()));

  /** "YYYY-MM-DD" */
  readonly day = this.present.asReadonly();

  constructor() {
    const look = () => this.present.set(formatDate(new Date()));
    setInterval(look, MINUTE);
    // Who comes back to the app sees the right day at once.
    document.addEventListener('visibilitychange', look);
  }
}
