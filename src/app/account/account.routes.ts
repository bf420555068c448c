import { inject } from '@angular/core';
import { type CanActivateFn, Router, type Routes } from '@angular/router';

/** The link that candidates give to their friends leads on to the registration. */
const referralLink: CanActivateFn = ({ queryParams }) => {
  const { referralId } = queryParams as { readonly referralId?: string };
  if (!referralId) return true;
  return inject(Router).createUrlTree(['/register'], {
    queryParams: { refer: 'home', referralId },
  });
};

export const HomePageModule: Routes = [
  {
    path: '',
    canActivate: [referralLink],
    loadComponent: () => import('@app/home/visitor/home.page').then((m) => m.HomePage),
  },
];

export const LoginPageModule: Routes = [
  { path: '', loadComponent: () => import('./login/login.page').then((m) => m.LoginPage) },
];

export const ForgotPasswordPageModule: Routes = [
  {
    path: '',
    loadComponent: () =>
      import('./forgot-password/forgot-password.page').then((m) => m.ForgotPasswordPage),
  },
];

export const CampaignPageModule: Routes = [
  { path: '', loadComponent: () => import('./campaign/campaign.page').then((m) => m.CampaignPage) },
];

export const TutorialsPageModule: Routes = [
  {
    path: '',
    loadComponent: () => import('./tutorials/tutorials.page').then((m) => m.TutorialsPage),
  },
];

export const WalkThroughModule: Routes = [
  {
    path: '',
    loadComponent: () => import('./walk-through/walk-through.page').then((m) => m.WalkThroughPage),
  },
];
