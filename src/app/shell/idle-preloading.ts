import { ApplicationRef, inject, Service } from '@angular/core';
import { type PreloadingStrategy, type Route, Router } from '@angular/router';
import { NetworkStatus } from '@app/core/device/network-status';
import { idle } from '@app/core/idle';
import { catchError, EMPTY, Observable, Subject, switchMap, take } from 'rxjs';

interface Waiting {
  /** Stands behind a tab, or holds the tabs: marked in the table of routes. */
  readonly isTab: boolean;
  readonly turn: Subject<void>;
}

/**
 * Fetches screens while nothing else happens, so that they open at once later: those of the tabs together as soon
 * as somebody is about to need them, the others one after the other.
 */
@Service()
export class IdlePreloading implements PreloadingStrategy {
  private readonly app = inject(ApplicationRef);
  private readonly network = inject(NetworkStatus);
  private readonly router = inject(Router);
  private waiting: readonly Waiting[] = [];

  preload({ data }: Route, load: () => Observable<unknown>): Observable<unknown> {
    const turn = new Subject<void>();
    this.waiting = [...this.waiting, { isTab: Boolean(data?.['isTab']), turn }];
    if (this.waiting.length === 1) void this.takeTurns();
    return turn.pipe(
      take(1),
      // Without a network the area is fetched when it is entered: some browsers never ask a second time
      // for a file that they failed to get.
      switchMap(() => (this.network.isAmple() ? load() : EMPTY)),
      catchError(() => EMPTY),
    );
  }

  private async takeTurns(): Promise<void> {
    while (this.waiting.length > 0) {
      await idle(this.app);
      const isCandidate = /^\/(login|user)\b/.test(this.router.url);
      const tabs = this.waiting.filter(({ isTab }) => isTab && isCandidate);
      const next = tabs.length > 0 ? tabs : this.waiting.slice(0, 1);
      this.waiting = this.waiting.filter((each) => !next.includes(each));
      for (const { turn } of next) turn.next();
    }
  }
}
