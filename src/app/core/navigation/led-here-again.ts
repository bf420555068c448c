import { inject } from '@angular/core';
import { NavigationEnd, NavigationSkipped, Router } from '@angular/router';
import { defer, filter, map, type Observable } from 'rxjs';
import { whileShown } from './while-shown';

/**
 * Emits when somebody is led to the page that is shown already, where Ionic tells it nothing. A tap on the tab
 * that is chosen counts as well, so a page acts only when something was left for it. A page listens from its
 * enter on, and hears nothing once it is left.
 */
export function ledHereAgain(): Observable<void> {
  const router = inject(Router);
  return defer(() => {
    let shown = pathOf(router.url);
    // The page may be entered before the router is through with leading there.
    const entering = router.currentNavigation()?.id;
    return router.events.pipe(
      filter((event) => {
        if (event instanceof NavigationSkipped) return pathOf(event.url) === shown;
        if (!(event instanceof NavigationEnd)) return false;
        const before = shown;
        shown = pathOf(event.urlAfterRedirects);
        return shown === before && event.id !== entering;
      }),
      map(() => undefined),
    );
  }).pipe(whileShown());
}

const pathOf = (url: string) => url.split(/[?#;]/)[0];
