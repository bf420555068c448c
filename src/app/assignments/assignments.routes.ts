import type { Routes } from '@angular/router';

export const AssignmentsPageModule: Routes = [
  {
    path: '',
    data: { isTab: true },
    loadComponent: () =>
      import('./assignment-list/assignments.page').then((m) => m.AssignmentsPage),
  },
  // Where older messages lead.
  { path: 'extension', redirectTo: '' },
];
