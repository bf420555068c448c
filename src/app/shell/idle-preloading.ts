import { Service } from '@angular/core';
import type { PreloadingStrategy, Route } from '@angular/router';
import { EMPTY, Observable, catchError, from, switchMap } from 'rxjs';

/** Fetches the areas one after the other while nothing else happens, so that they open at once later. */
@Service()
export class IdlePreloading implements PreloadingStrategy {
  private turn = new Promise<void>((resolve) => setTimeout(resolve, 3000));

  preload(_route: Route, load: () => Observable<unknown>): Observable<unknown> {
    this.turn = this.turn.then(idle);
    return from(this.turn).pipe(
      switchMap(load),
      // Without a network the area is fetched when it is entered.
      catchError(() => EMPTY),
    );
  }
}

function idle(): Promise<void> {
  return new Promise((resolve) => {
    // Safari has no idle callback.
    if ('requestIdleCallback' in window) requestIdleCallback(() => resolve());
    else setTimeout(resolve, 200);
  });
}
