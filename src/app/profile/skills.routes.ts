import type { Routes } from '@angular/router';

/** The candidate's skills checklists, and one of them. */
export const CandidateSkillsListPageModule: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () =>
      import('./skills/list/candidate-skills-list.page').then((m) => m.CandidateSkillsListPage),
  },
  {
    path: 'details/:organizationCheckListId',
    loadComponent: () =>
      import('./skills/details/skill-details.page').then((m) => m.SkillDetailsPage),
  },
];
