import type { Routes } from '@angular/router';
import { askForUnsavedChanges } from '@app/core/forms/unsaved-changes';

/** What goes with quick applications; the two forms are entered by their addresses alone. */
export const ProfileModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./quickapply/profile/profile.page').then((m) => m.ProfilePage),
  },
  {
    path: 'employment',
    canDeactivate: [askForUnsavedChanges],
    loadComponent: () =>
      import('./quickapply/employment/employment.page').then((m) => m.EmploymentPage),
  },
  {
    path: 'profile-info',
    canDeactivate: [askForUnsavedChanges],
    loadComponent: () =>
      import('./quickapply/personal-info/personal-info.page').then((m) => m.PersonalInfoPage),
  },
];
