import type { Route } from '@angular/router';

/** The address of an area that is still to be built. */
export function plainPage(path: string, name: string): Route {
  return {
    path,
    data: { name },
    loadComponent: () => import('./plain.page').then((m) => m.PlainPage),
  };
}
