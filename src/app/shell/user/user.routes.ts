import type { Routes } from '@angular/router';
import {
  CampaignPageModule,
  TutorialsPageModule,
  WalkThroughModule,
} from '@app/account/account.routes';
import { SubmittalsPageModule } from '@app/applications/submittals.routes';
import { AssignmentsPageModule } from '@app/assignments/assignments.routes';
import {
  AccessPassPageModule,
  ContactusPageModule,
  FeedbackPageModule,
  NotificationPageModule,
  NotificationPreferencesPageModule,
  ReferfrndPageModule,
} from '@app/contact/contact.routes';
import { MobilePermission } from '@app/core/settings/mobile-permission';
import { favouriteJobs, jobBoard } from '@app/jobs/job-board.routes';
import { JobSearchPageModule } from '@app/jobs/job-search.routes';
import { TimesheetPageModule } from '@app/timesheets/timesheet.routes';
import { featureGuard, PerDiemGuard } from '../guards';
import { LogoutComponent } from '../logout/logout.component';
import { tabScreens, userPage } from '../tab-screens';

/** Timecards, instructions for them, or pay statements. */
const timecardsGuard = featureGuard(
  MobilePermission.TIMESHEETS_ENABLE_MANUAL_ENTRY,
  MobilePermission.TIMESHEETS_ENABLE_UPLOAD,
  MobilePermission.PRN_TIMESHEETS_ENABLE_MANUAL_ENTRY,
  MobilePermission.MOBILE_INSTRUCTIONS,
  MobilePermission.MOBILE_PAY_STUBS,
);

const candidateProfile = () =>
  import('@app/profile/candidate-profile.routes').then((m) => m.CandidateProfilePageModule);

/** For work at one facility. */
export const facilityFile = () =>
  import('@app/compliance/compliance-details-prn/compliance-details-prn.page').then(
    (m) => m.ComplianceDetailsPrnPage,
  );

/**
 * Every screen of a signed-in candidate, drawn inside the tab shell. The tables behind its tabs come with this one:
 * fetched on their own, each would hold up its screen.
 */
export const UserPageModule: Routes = [
  {
    path: '',
    data: { isTab: true },
    loadComponent: () => userPage().then((m) => m.UserPage),
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'dashboard' },
      {
        path: 'dashboard',
        data: { isTab: true },
        loadComponent: () => tabScreens.dashboard().then((m) => m.DashboardPage),
      },
      { path: 'assignments', children: AssignmentsPageModule },

      // The files themselves open above the list at "compliance-landing".
      ...['compliance', 'compliance-details'].map((path) => ({
        path,
        loadComponent: () =>
          import('@app/compliance/compliance.page').then((m) => m.CompliancePage),
      })),
      { path: 'favourite-jobs', loadComponent: favouriteJobs },
      { path: 'applied-jobs', data: { appliedjobs: 'true' }, loadComponent: favouriteJobs },
      { path: 'submittals', children: SubmittalsPageModule },
      { path: 'job', children: JobSearchPageModule },
      { path: 'matchingjobs/suggestion', redirectTo: 'job/suggestion' },
      { path: 'matchingjobs', data: { isBoard: true }, loadComponent: jobBoard },
      { path: 'referfrnd', children: ReferfrndPageModule },
      {
        path: 'comp-injury',
        // Fetched as early as the tabs: somebody may be hurt where there is no network.
        data: { isTab: true },
        loadComponent: () =>
          import('../workers-comp-injury/workers-comp-injury.page').then(
            (m) => m.WorkersCompInjuryPage,
          ),
      },
      { path: 'contactus', children: ContactusPageModule },
      { path: 'tutorials', children: TutorialsPageModule },
      {
        path: 'profile',
        loadChildren: () => import('@app/profile/quick-apply.routes').then((m) => m.ProfileModule),
      },
      // Not loaded at the last moment: a sign-out works without a network, too.
      { path: 'logout', component: LogoutComponent },
      { path: 'timesheet', canActivate: [timecardsGuard], children: TimesheetPageModule },
      { path: 'notifications', children: NotificationPageModule },
      {
        path: 'preferences',
        loadComponent: () =>
          import('@app/jobs/pay/preferences/preferences.page').then((m) => m.PreferencesPage),
      },
      { path: 'notification-preferences', children: NotificationPreferencesPageModule },
      { path: 'feedback', children: FeedbackPageModule },
      { path: 'candidate-profile', loadChildren: candidateProfile },
      {
        path: 'access-pass',
        canActivate: [featureGuard(MobilePermission.DISPLAY_ACCESS_PASS)],
        children: AccessPassPageModule,
      },
      {
        path: 'per-diem-facilities',
        canActivate: [PerDiemGuard],
        loadComponent: () =>
          import('@app/perdiem/facilities/per-diem-facilities/per-diem-facilities.page').then(
            (m) => m.PerDiemFacilitiesPage,
          ),
      },
      {
        path: 'per-diem',
        children: [
          {
            path: '',
            pathMatch: 'full',
            data: { isTab: true },
            canActivate: [PerDiemGuard],
            loadComponent: () =>
              import('@app/perdiem/schedule/my-schedule/my-schedule.page').then(
                (m) => m.MySchedulePage,
              ),
          },
          {
            path: 'shift-preferences',
            canActivate: [PerDiemGuard],
            loadComponent: () =>
              import('@app/perdiem/shift-search/shift-preferences/shift-preferences.page').then(
                (m) => m.ShiftPreferencesPage,
              ),
          },
          { path: 'candidate-profile', loadChildren: candidateProfile },
          { path: 'compliance-details-prn', loadComponent: facilityFile },
        ],
      },
      {
        path: 'prn-profile',
        canActivate: [PerDiemGuard],
        loadComponent: () =>
          import('@app/perdiem/facilities/prn-shift-profile/prn-shift-profile.page').then(
            (m) => m.PrnShiftProfilePage,
          ),
      },
      { path: 'compliance-details-prn', loadComponent: facilityFile },
      { path: 'walk-through', children: WalkThroughModule },
      {
        path: 'set-availability',
        canActivate: [PerDiemGuard],
        loadComponent: () =>
          import('@app/perdiem/pickup/pickup-shift.page').then((m) => m.PickupShiftPage),
      },
      {
        path: 'my-alerts',
        loadChildren: () => import('@app/jobs/my-alerts.routes').then((m) => m.MyAlertsPageModule),
      },
      { path: 'campaign', children: CampaignPageModule },
      {
        path: 'compliance-landing',
        loadComponent: () =>
          import('@app/compliance/compliance-landing/compliance-landing.page').then(
            (m) => m.ComplianceLandingPage,
          ),
      },
    ],
  },
];
