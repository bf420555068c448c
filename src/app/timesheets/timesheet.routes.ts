import type { Routes } from '@angular/router';

export const TimesheetPageModule: Routes = [
  {
    path: '',
    loadComponent: () => import('./timesheet-list/timesheet.page').then((m) => m.TimesheetPage),
  },
];
