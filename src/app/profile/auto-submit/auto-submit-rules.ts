import type { DashboardCandidateDetails } from '@app/core/api/dashboard-records';
import type { ProfileSummary } from '../profile-summary';

/** What the agency still needs to apply by itself. A start day that has passed since ends no consent. */
export function missingSteps(
  { references, resumeName, jobApplicationDTO }: ProfileSummary,
  { hideSkillChecklist, profileCompletionSteps }: DashboardCandidateDetails,
): readonly string[] {
  const { startDate, timeToContact } = jobApplicationDTO ?? {};
  const steps = {
    'two references': (references?.length ?? 0) >= 2,
    'a resume': !!resumeName,
    'a start date': !!startDate,
    'a time to contact you': !!timeToContact?.value,
    'a skills checklist': hideSkillChecklist === true || !!profileCompletionSteps?.skillChecklist,
  };
  return Object.entries(steps).flatMap(([step, isDone]) => (isDone ? [] : [step]));
}
