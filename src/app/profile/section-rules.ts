import type { ProfileCompletionSteps } from '@app/core/profile/profile-status';
import type { ProfileSectionEntry, ProfileSectionKey } from './profile-sections';

/** By what the sections are judged. */
export interface SectionFacts {
  /** The agency asks this candidate for the part of the profile with this code. */
  readonly asksFor: (code: string) => boolean;
  readonly status: Partial<ProfileCompletionSteps>;
  /** E-signature documents belong to "Complete & Sign". */
  readonly hasSertifiDocuments: boolean;
  /** An uploaded file stands in for its parts. None while nobody knows of one. */
  readonly hasResume: boolean | undefined;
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

const isEveryDone = (parts: readonly (boolean | undefined)[]) =>
  parts.includes(undefined) ? undefined : parts.every(Boolean);

/** None while it can't be told. */
function isComplete(key: ProfileSectionKey, facts: SectionFacts): boolean | undefined {
  const { asksFor, hasResume, status } = facts;
  if (key === 'resume') {
    const isEmploymentDone = !asksFor('WORKHISTORY') || status.employmentHistory;
    const isBuilt = isEveryDone([isEmploymentDone, !asksFor('EDUCATION') || status.education]);
    if (hasResume || isBuilt) return true;
    return hasResume === false ? isBuilt : undefined;
  }
  if (key === 'completeAndSubmit') return isEveryDone(partsToSign(facts));
  return status[key];
}

/** Whether each part of "Complete & Sign" that this candidate has is signed. */
function partsToSign({
  asksFor,
  status,
  hasSertifiDocuments,
}: SectionFacts): (boolean | undefined)[] {
  return [
    ...(asksFor('APPLICATION_OF_EMPLOYMENT') ? [status.completeAndSubmit] : []),
    ...(asksFor('DISCLAIMER') ? [status.disclaimer] : []),
    ...(asksFor('SERTIFI_CREDENTIALS') && hasSertifiDocuments
      ? [status.sertifiCredentials ?? false]
      : []),
  ];
}
