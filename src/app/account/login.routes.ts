import type { Routes } from '@angular/router';

export const LoginPageModule: Routes = [
  { path: '', loadComponent: () => import('./login/login.page').then((m) => m.LoginPage) },
];
