import { inject } from '@angular/core';
import { type CanDeactivateFn, Router, type Routes } from '@angular/router';
import type { JobPreferencesPage } from './preferences/job-preferences.page';

/**
 * The ways back to the jobs are those of the arrow, be it the browser's or the tab: what was chosen is searched for.
 */
const saveOnWayBack: CanDeactivateFn<JobPreferencesPage> = (page, _route, _state, { url }) => {
  const isWayBack = inject(Router).currentNavigation()?.trigger === 'popstate';
  return !(isWayBack || /^(\/user)?\/job$/.test(url)) || page.mayGoBack();
};

/** What a person looks for. */
export const JobPreferencesPageModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    canDeactivate: [saveOnWayBack],
    loadComponent: () =>
      import('./preferences/job-preferences.page').then((m) => m.JobPreferencesPage),
  },
  {
    path: 'location',
    loadComponent: () => import('./preferences/location/location.page').then((m) => m.LocationPage),
  },
];
