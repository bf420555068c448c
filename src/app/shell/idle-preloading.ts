import { ApplicationRef, inject, Service } from '@angular/core';
import { type PreloadingStrategy, type Route, Router } from '@angular/router';
import { NetworkStatus } from '@app/core/device/network-status';
import { idle } from '@app/core/idle';
import {
  catchError,
  EMPTY,
  finalize,
  firstValueFrom,
  Observable,
  Subject,
  switchMap,
  take,
} from 'rxjs';

interface Waiting {
  /** Stands behind a tab, or holds the tabs: marked in the table of routes. */
  readonly isTab: boolean;
  readonly turn: Subject<void>;
}

/**
 * Fetches screens while nothing else happens, so that they open at once later: one after the other, and those of the
 * tabs first as soon as somebody is about to need them. So what the person asks for meanwhile waits for one at most.
 */
@Service()
export class IdlePreloading implements PreloadingStrategy {
  private readonly app = inject(ApplicationRef);
  private readonly network = inject(NetworkStatus);
  private readonly router = inject(Router);
  /** Who is fetched stays here until it has come. */
  private waiting: readonly Waiting[] = [];
  private readonly arrived = new Subject<void>();

  preload({ data }: Route, load: () => Observable<unknown>): Observable<unknown> {
    // The screens of an area are named here as soon as its table of routes has come.
    this.arrived.next();
    const turn = new Subject<void>();
    this.waiting = [...this.waiting, { isTab: Boolean(data?.['isTab']), turn }];
    if (this.waiting.length === 1) void this.takeTurns();
    return turn.pipe(
      take(1),
      // Without a network the area is fetched when it is entered: some browsers never ask a second time
      // for a file that they failed to get.
      switchMap(() => (this.network.isAmple() ? load() : EMPTY)),
      catchError(() => EMPTY),
      finalize(() => this.arrived.next()),
    );
  }

  private async takeTurns(): Promise<void> {
    while (this.waiting.length > 0) {
      await idle(this.app);
      const isCandidate = /^\/(login|user)\b/.test(this.router.url);
      const next = this.waiting.find(({ isTab }) => isTab && isCandidate) ?? this.waiting[0];
      const arrival = firstValueFrom(this.arrived);
      next?.turn.next();
      await arrival;
      this.waiting = this.waiting.filter((each) => each !== next);
    }
  }
}
