import type { Routes } from '@angular/router';
import { askForUnsavedChanges } from '@app/core/forms/unsaved-changes';

/** What a candidate reads and signs: all of it, the application of employment, the agency's disclaimer. */
export const CompleteAndSignModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () =>
      import('./complete-and-sign/complete-and-sign.page').then((m) => m.CompleteAndSignPage),
  },
  {
    path: 'sign',
    canDeactivate: [askForUnsavedChanges],
    loadComponent: () =>
      import('./application/application-of-employment-sign.page').then(
        (m) => m.ApplicationOfEmploymentSignPage,
      ),
  },
  {
    path: 'update',
    canDeactivate: [askForUnsavedChanges],
    loadComponent: () =>
      import('./disclaimer/disclaimer-complete.page').then((m) => m.DisclaimerCompletePage),
  },
];
