import type { Routes } from '@angular/router';

export const SubmittalsPageModule: Routes = [
  {
    path: '',
    loadComponent: () => import('./submittals/submittals.page').then((m) => m.SubmittalsPage),
  },
];
