import type { Route, Routes } from '@angular/router';
import { askForUnsavedChanges } from '@app/core/forms/unsaved-changes';

const form: Route = {
  canDeactivate: [askForUnsavedChanges],
  loadComponent: () =>
    import('../license-add-edit/license-add-edit.page').then((m) => m.LicenseAddEditPage),
};

/** The candidate's licences; `id` is the record's `candidateProfLicenseId`: some have no number. */
export const LicensePageModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./license.page').then((m) => m.LicensePage),
  },
  { path: 'add-edit', ...form },
  { path: 'add-edit/:id', ...form },
];
