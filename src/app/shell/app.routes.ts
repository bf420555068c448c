import { inject } from '@angular/core';
import { type RedirectFunction, Router, type Routes } from '@angular/router';
import {
  CampaignPageModule,
  ForgotPasswordPageModule,
  HomePageModule,
  LoginPageModule,
} from '@app/account/account.routes';
import {
  ContactusPageModule,
  FeedbackPageModule,
  NotificationPageModule,
  NotificationPreferencesPageModule,
  ReferfrndPageModule,
} from '@app/contact/contact.routes';
import { PageHistory } from '@app/core/navigation/page-history';
import { SessionStore } from '@app/core/session/session-store';
import { favouriteJobs, jobBoard } from '@app/jobs/job-board.routes';
import { JobSearchPageModule } from '@app/jobs/job-search.routes';
import { LoggedInGuard, LoggedOutGuard, PerDiemGuard } from './guards';
import { facilityFile, UserPageModule } from './user/user.routes';

/** A shared job opens above the list, whoever follows the link. */
const sharedJob: RedirectFunction = ({ params }) => {
  const list = inject(SessionStore).isUserLoggedIn() ? '/user/job' : '/job';
  const { jobId } = params as { readonly jobId: string };
  return inject(Router).createUrlTree([list], { queryParams: { jobId } });
};

/** Where an old or mistyped link leads. */
const firstScreen: RedirectFunction = () => inject(PageHistory).start;

// The tables of the areas in which people arrive come with this one: fetched on their own, each would hold up
// the screen that it names.
export const routes: Routes = [
  { path: 'user/job/:jobId/details', redirectTo: sharedJob },
  { path: 'job/:jobId/details', redirectTo: sharedJob },
  {
    path: '',
    canActivate: [LoggedOutGuard],
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'home' },
      { path: 'home', children: HomePageModule },
      { path: 'job', children: JobSearchPageModule },
      { path: 'matchingjobs', data: { isBoard: true }, loadComponent: jobBoard },
      { path: 'referfrnd', children: ReferfrndPageModule },
      { path: 'contactus', children: ContactusPageModule },
      { path: 'favourite-jobs', loadComponent: favouriteJobs },
      {
        path: 'register',
        loadComponent: () =>
          import('@app/account/register/register.page').then((m) => m.RegisterPage),
      },
      { path: 'login', children: LoginPageModule },
      { path: 'notifications', children: NotificationPageModule },
      { path: 'shift/shift-preferences', redirectTo: '/per-diem/shift-preferences' },
      { path: 'shift', redirectTo: '/per-diem/shift' },
      { path: 'per-diem/compliance-details-prn', loadComponent: facilityFile },
      {
        path: 'per-diem',
        canActivate: [PerDiemGuard],
        loadChildren: () =>
          import('@app/perdiem/shift-search/per-diem.routes').then((m) => m.PerDiemPageModule),
      },
      { path: 'campaign', children: CampaignPageModule },
    ],
  },
  {
    path: 'user',
    canActivate: [LoggedInGuard],
    children: UserPageModule,
  },
  {
    path: 'forgot-password',
    canActivate: [LoggedOutGuard],
    children: ForgotPasswordPageModule,
  },
  { path: 'notification-preferences', children: NotificationPreferencesPageModule },
  {
    path: 'feedback',
    canActivate: [LoggedInGuard],
    children: FeedbackPageModule,
  },
  { path: '**', redirectTo: firstScreen },
];
