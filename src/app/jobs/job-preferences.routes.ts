import { inject } from '@angular/core';
import { type CanDeactivateFn, type RedirectFunction, Router, type Routes } from '@angular/router';
import { SessionStore } from '@app/core/session/session-store';
import type { JobPreferencesPage } from './preferences/job-preferences.page';

/** Places are chosen among the other filters. */
const location: RedirectFunction = () => {
  const area = inject(SessionStore).isUserLoggedIn() ? '/user/job' : '/job';
  const queryParams = { scrollTo: 'location' };
  return inject(Router).createUrlTree([area, 'job-preferences'], { queryParams });
};

/** The browser's way back is that of the arrow: what was chosen is searched for. */
const saveOnWayBack: CanDeactivateFn<JobPreferencesPage> = (page) =>
  inject(Router).currentNavigation()?.trigger !== 'popstate' || page.mayGoBack();

/** What a person looks for. */
export const JobPreferencesPageModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    canDeactivate: [saveOnWayBack],
    loadComponent: () =>
      import('./preferences/job-preferences.page').then((m) => m.JobPreferencesPage),
  },
  { path: 'location', redirectTo: location },
];
