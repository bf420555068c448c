import { inject } from '@angular/core';
import { type RedirectFunction, Router, type Routes } from '@angular/router';
import { SessionStore } from '@app/core/session/session-store';

/** Places are chosen among the other filters. */
const location: RedirectFunction = () => {
  const area = inject(SessionStore).isUserLoggedIn() ? '/user/job' : '/job';
  const queryParams = { scrollTo: 'location' };
  return inject(Router).createUrlTree([area, 'job-preferences'], { queryParams });
};

/** What a person looks for. */
export const JobPreferencesPageModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () =>
      import('./preferences/job-preferences.page').then((m) => m.JobPreferencesPage),
  },
  { path: 'location', redirectTo: location },
];
