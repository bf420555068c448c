import type { Route, Routes } from '@angular/router';
import { askForUnsavedChanges } from '@app/core/forms/unsaved-changes';

const education: Route = {
  canDeactivate: [askForUnsavedChanges],
  loadComponent: () =>
    import('./education-add-edit/education-add-edit.page').then((m) => m.EducationAddEditPage),
};
const employment: Route = {
  canDeactivate: [askForUnsavedChanges],
  loadComponent: () =>
    import('./employment-history-add-edit/employment-history-add-edit.page').then(
      (m) => m.EmploymentHistoryAddEditPage,
    ),
};

const certification: Route = {
  canDeactivate: [askForUnsavedChanges],
  loadComponent: () =>
    import('../credentials/certifications-add-edit/certifications-add-edit.page').then(
      (m) => m.CertificationsAddEditPage,
    ),
};
const license: Route = {
  canDeactivate: [askForUnsavedChanges],
  loadComponent: () =>
    import('../credentials/license-add-edit/license-add-edit.page').then(
      (m) => m.LicenseAddEditPage,
    ),
};

/** The resume by its parts, and a form for each. With an id, it changes a record. */
export const BuildResumePageModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./build-resume/build-resume.page').then((m) => m.BuildResumePage),
  },
  { path: 'education', ...education },
  { path: 'education/:educationId', ...education },
  { path: 'employmentHistory', ...employment },
  { path: 'employmentHistory/:employmentHistoryId', ...employment },
  { path: 'certification', ...certification },
  { path: 'certification/:id', ...certification },
  { path: 'licenses', ...license },
  { path: 'licenses/:id', ...license },
];
