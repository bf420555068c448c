import type { Route, Routes } from '@angular/router';
import { askForUnsavedChanges } from '@app/core/forms/unsaved-changes';

const form: Route = {
  canDeactivate: [askForUnsavedChanges],
  loadComponent: () =>
    import('../certifications-add-edit/certifications-add-edit.page').then(
      (m) => m.CertificationsAddEditPage,
    ),
};

/** The candidate's credentials; `id` is the record's `credentialId`. */
export const CertificationsPageModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./certifications.page').then((m) => m.CertificationsPage),
  },
  { path: 'add-edit', ...form },
  { path: 'add-edit/:id', ...form },
];
