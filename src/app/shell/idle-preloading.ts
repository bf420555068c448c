import { ApplicationRef, Service, inject } from '@angular/core';
import type { PreloadingStrategy, Route } from '@angular/router';
import { NetworkStatus } from '@app/core/device/network-status';
import { idle } from '@app/core/idle';
import { EMPTY, Observable, catchError, from, switchMap } from 'rxjs';

/** Fetches the areas one after the other while nothing else happens, so that they open at once later. */
@Service()
export class IdlePreloading implements PreloadingStrategy {
  private readonly app = inject(ApplicationRef);
  private readonly network = inject(NetworkStatus);
  private turn = Promise.resolve();

  preload(_route: Route, load: () => Observable<unknown>): Observable<unknown> {
    this.turn = this.turn.then(() => idle(this.app));
    return from(this.turn).pipe(
      // Without a network the area is fetched when it is entered: some browsers never ask a second time
      // for a file that they failed to get.
      switchMap(() => (this.network.connected() ? load() : EMPTY)),
      catchError(() => EMPTY),
    );
  }
}
