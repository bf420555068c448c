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

/** The resume by its parts, and a form for each. With an id, the form changes the record handed over. */
export const BuildResumePageModule: Routes = [
  { path: 'education', ...education },
  { path: 'education/:educationId', ...education },
  { path: 'employmentHistory', ...employment },
  { path: 'employmentHistory/:employmentHistoryId', ...employment },
];
