import type { Routes } from '@angular/router';

/** The job list of visitors and candidates, and the suggestions that follow an application. */
export const JobSearchPageModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./search/job-search.page').then((m) => m.JobSearchPage),
  },
  {
    path: 'suggestion',
    loadComponent: () =>
      import('./board/apply-submit-application-popup.component').then(
        (m) => m.ApplySubmitApplicationPopupComponent,
      ),
  },
];
