import type { DashboardCandidateDetails } from '@app/core/api/dashboard-records';
import type { ProfileSummary } from '../profile-summary';

/** Whether the agency has all that it needs to apply by itself. A start day that has passed since ends no consent. */
export function isAllStepsComplit(
  { references, resumeName, jobApplicationDTO }: ProfileSummary,
  { hideSkillChecklist, profileCompletionSteps }: DashboardCandidateDetails,
): boolean {
  const { startDate, timeToContact } = jobApplicationDTO ?? {};
  const hasAnswers = !!startDate && !!timeToContact?.value;
  const hasSkills = hideSkillChecklist === true || profileCompletionSteps?.skillChecklist === true;
  return (references?.length ?? 0) >= 2 && !!resumeName && hasAnswers && hasSkills;
}
