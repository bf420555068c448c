import type { DashboardCandidateDetails } from '@app/core/api/dashboard-records';
import { startDayToCome } from '@app/core/jobs/start-day';
import type { ProfileSummary } from './profile-summary';

/** Whether the agency has all that it needs to apply by itself. */
export function isAllStepsComplit(
  { references, resumeName, jobApplicationDTO }: ProfileSummary,
  { hideSkillChecklist, profileCompletionSteps }: DashboardCandidateDetails,
): boolean {
  const { startDate, timeToContact } = jobApplicationDTO ?? {};
  const hasAnswers = startDayToCome(startDate) !== null && !!timeToContact;
  const hasSkills = hideSkillChecklist === true || profileCompletionSteps?.skillChecklist === true;
  return (references?.length ?? 0) >= 2 && !!resumeName && hasAnswers && hasSkills;
}
