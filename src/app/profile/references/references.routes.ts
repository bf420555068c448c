import type { Route, Routes } from '@angular/router';
import { askForUnsavedChanges } from '@app/core/forms/unsaved-changes';

const form: Route = {
  canDeactivate: [askForUnsavedChanges],
  loadComponent: () => import('./form/reference-add-edit.page').then((m) => m.ReferenceAddEditPage),
};

/** The people who vouch for the candidate. */
export const ReferencesPageModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./list/references.page').then((m) => m.ReferencesPage),
  },
  { path: 'add', ...form },
  { path: ':id/edit', ...form },
];
