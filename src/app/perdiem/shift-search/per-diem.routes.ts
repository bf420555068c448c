import type { Routes } from '@angular/router';

/** Belongs to a candidate's own file: a visitor signs in first. */
const signIn = (path: string) => ({ path, redirectTo: '/login' });

/** Per-diem work as visitors see it. */
export const PerDiemPageModule: Routes = [
  signIn('candidate-profile'),
  {
    path: 'shift-preferences',
    loadComponent: () =>
      import('./shift-preferences/shift-preferences.page').then((m) => m.ShiftPreferencesPage),
  },
  {
    path: '',
    loadComponent: () => import('./per-diem/per-diem.page').then((m) => m.PerDiemPage),
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'shift' },
      signIn('shift/set-availability'),
      signIn('shift/shift-cancel'),
      {
        path: 'shift',
        loadComponent: () => import('./shift-list/shift.page').then((m) => m.ShiftPage),
      },
    ],
  },
];
