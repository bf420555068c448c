import type { Routes } from '@angular/router';
import { askForUnsavedChanges } from '@app/core/forms/unsaved-changes';

/**
 * The profile: a frame with its progress, and inside it the list of sections and a screen for each. The checklists have
 * a screen of their own beside it.
 */
export const CandidateProfilePageModule: Routes = [
  {
    path: 'candidate-skills-list',
    loadChildren: () => import('./skills.routes').then((m) => m.CandidateSkillsListPageModule),
  },
  {
    path: '',
    loadComponent: () =>
      import('./hub/candidate-profile/candidate-profile.page').then((m) => m.CandidateProfilePage),
    children: [
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('./hub/section-list/candidate-profile-list.page').then(
            (m) => m.CandidateProfileListPage,
          ),
      },
      {
        path: 'personalInformation',
        canDeactivate: [askForUnsavedChanges],
        loadComponent: () =>
          import('./general-information/general-information.page').then(
            (m) => m.GeneralInformationPage,
          ),
      },
      {
        path: 'resume',
        loadComponent: () => import('./hub/resume/resume.page').then((m) => m.ResumePage),
      },
      {
        path: 'build-resume',
        loadChildren: () =>
          import('./resume-builder/build-resume.routes').then((m) => m.BuildResumePageModule),
      },
      {
        path: 'certifications',
        loadChildren: () =>
          import('./credentials/certifications/certifications.routes').then(
            (m) => m.CertificationsPageModule,
          ),
      },
      {
        path: 'licenses',
        loadChildren: () =>
          import('./credentials/license/license.routes').then((m) => m.LicensePageModule),
      },
      {
        path: 'reference',
        loadChildren: () =>
          import('./references/references.routes').then((m) => m.ReferencesPageModule),
      },
      {
        path: 'completeAndSubmit',
        loadChildren: () => import('./signing/signing.routes').then((m) => m.CompleteAndSignModule),
      },
    ],
  },
];
