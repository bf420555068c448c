import type { Routes } from '@angular/router';

export const SubmittalsPageModule: Routes = [
  {
    path: '',
    data: { isTab: true },
    loadComponent: () => import('./submittals/submittals.page').then((m) => m.SubmittalsPage),
  },
];
