import type { Routes } from '@angular/router';

/** The candidate's job alerts, and a calendar on which the day of availability can be set. */
export const MyAlertsPageModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./alerts/my-alerts/my-alerts.page').then((m) => m.MyAlertsPage),
  },
  {
    path: 'my-alert-calender',
    loadComponent: () =>
      import('./alerts/my-alert-calender/my-alert-calender.page').then(
        (m) => m.MyAlertCalenderPage,
      ),
  },
];
