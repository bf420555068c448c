import type { Routes } from '@angular/router';
import { askForUnsavedChanges } from '@app/core/forms/unsaved-changes';

export const ContactusPageModule: Routes = [
  {
    path: '',
    canDeactivate: [askForUnsavedChanges],
    loadComponent: () => import('./contact-us/contact-us.page').then((m) => m.ContactUsPage),
  },
];

export const ReferfrndPageModule: Routes = [
  {
    path: '',
    canDeactivate: [askForUnsavedChanges],
    loadComponent: () => import('./refer-friend/refer-friend.page').then((m) => m.ReferfrndPage),
  },
];

export const NotificationPreferencesPageModule: Routes = [
  {
    path: '',
    canDeactivate: [askForUnsavedChanges],
    loadComponent: () =>
      import('./notification-preferences/notification-preferences.page').then(
        (m) => m.NotificationPreferencesPage,
      ),
  },
];

export const NotificationPageModule: Routes = [
  {
    path: '',
    loadComponent: () =>
      import('./notifications/notification.page').then((m) => m.NotificationPage),
  },
];

export const FeedbackPageModule: Routes = [
  {
    path: '',
    canDeactivate: [askForUnsavedChanges],
    loadComponent: () => import('./feedback/feedback.page').then((m) => m.FeedbackPage),
  },
];

export const AccessPassPageModule: Routes = [
  {
    path: '',
    loadComponent: () => import('./access-pass/access-pass.page').then((m) => m.AccessPassPage),
  },
];
