import type { Routes } from '@angular/router';

export const TimesheetPageModule: Routes = [
  {
    path: '',
    data: { isTab: true },
    loadComponent: () => import('./timesheet-list/timesheet.page').then((m) => m.TimesheetPage),
  },
];
