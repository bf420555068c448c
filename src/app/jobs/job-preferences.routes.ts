import type { Routes } from '@angular/router';

/** What a person looks for. */
export const JobPreferencesPageModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () =>
      import('./preferences/job-preferences.page').then((m) => m.JobPreferencesPage),
  },
];
