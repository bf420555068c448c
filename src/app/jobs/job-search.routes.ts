import { inject } from '@angular/core';
import { type CanActivateFn, Router, type Routes } from '@angular/router';
import { SessionStore } from '@app/core/session/session-store';

/** Nothing is suggested to visitors: they haven't applied. */
const candidatesOnly: CanActivateFn = () =>
  inject(SessionStore).isUserLoggedIn() || inject(Router).parseUrl('/job');

/** The job list of visitors and candidates, what it is filtered by, and the suggestions that follow an application. */
export const JobSearchPageModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    data: { isTab: true },
    loadComponent: () => import('./search/job-search.page').then((m) => m.JobSearchPage),
  },
  {
    path: 'job-preferences',
    loadChildren: () => import('./job-preferences.routes').then((m) => m.JobPreferencesPageModule),
  },
  {
    path: 'suggestion',
    canActivate: [candidatesOnly],
    loadComponent: () =>
      import('./suggestions/apply-submit-application-popup.component').then(
        (m) => m.ApplySubmitApplicationPopupComponent,
      ),
  },
];
