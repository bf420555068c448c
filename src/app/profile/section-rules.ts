import type { ProfileCompletionSteps } from '@app/core/profile/profile-status';
import type { ProfileSectionEntry, ProfileSectionKey } from './profile-sections';

/** By what the sections are judged. */
export interface SectionFacts {
  /** The agency asks this candidate for the part of the profile with this code. */
  readonly asksFor: (code: string) => boolean;
  readonly status: ProfileCompletionSteps;
  /** E-signature documents belong to "Complete & Sign". */
  readonly hasSertifiDocuments: boolean;
  /** An uploaded file stands in for its parts. */
  readonly hasResume: boolean;
}

const codes: Readonly<Partial<Record<ProfileSectionKey, string>>> = {
  certifications: 'CERTIFICATION_CREDENTIAL',
  licenses: 'LICENSE',
  reference: 'REFERENCE',
  skillChecklist: 'SKILLS_CHECKLIST',
};

/** Which sections are shown, which are complete, and their numbers; a hidden one keeps its number. */
export function judgeSections(
  sections: readonly ProfileSectionEntry[],
  facts: SectionFacts,
): ProfileSectionEntry[] {
  let shown = 0;
  return sections.map((section) => {
    const display = isShown(section.key, facts);
    const complete = isComplete(section.key, facts);
    return { ...section, display, complete, stepNumber: display ? ++shown : section.stepNumber };
  });
}

function isShown(key: ProfileSectionKey, facts: SectionFacts): boolean {
  const { asksFor } = facts;
  if (key === 'resume') return asksFor('WORKHISTORY') || asksFor('EDUCATION');
  if (key === 'completeAndSubmit') return partsToSign(facts).length > 0;
  const code = codes[key];
  return code === undefined || asksFor(code);
}

function isComplete(key: ProfileSectionKey, facts: SectionFacts): boolean {
  const { asksFor, hasResume, status } = facts;
  if (key === 'resume') {
    const isEmploymentDone = status.employmentHistory || !asksFor('WORKHISTORY');
    return hasResume || (isEmploymentDone && (status.education || !asksFor('EDUCATION')));
  }
  if (key === 'completeAndSubmit') return partsToSign(facts).every((isSigned) => isSigned);
  return status[key];
}

/** Whether each part of "Complete & Sign" that this candidate has is signed. */
function partsToSign({ asksFor, status, hasSertifiDocuments }: SectionFacts): boolean[] {
  return [
    ...(asksFor('APPLICATION_OF_EMPLOYMENT') ? [status.completeAndSubmit] : []),
    ...(asksFor('DISCLAIMER') ? [status.disclaimer] : []),
    ...(asksFor('SERTIFI_CREDENTIALS') && hasSertifiDocuments
      ? [status.sertifiCredentials ?? false]
      : []),
  ];
}
