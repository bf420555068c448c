import { Service } from '@angular/core';
import { sessionState } from '../session/session-bound';

const sections = [
  'personalInformation',
  'employmentHistory',
  'education',
  'skillChecklist',
  'licenses',
  'reference',
  'certifications',
  'completeAndSubmit',
  'disclaimer',
] as const;

/** Which sections of the profile the candidate has completed. The platform may add flags of its own. */
export type ProfileCompletionSteps = Readonly<Record<(typeof sections)[number], boolean>> & {
  /** Every document that needs an e-signature is signed. */
  readonly sertifiCredentials?: boolean;
  readonly [flag: string]: boolean | undefined;
};

function nothingCompleted(): ProfileCompletionSteps {
  return Object.fromEntries(sections.map((each) => [each, false])) as ProfileCompletionSteps;
}

/** The completion flags, apart from the profile's client so that the dashboard's calls can set them too. */
@Service()
export class ProfileStatus {
  private readonly steps = sessionState((): Partial<ProfileCompletionSteps> => ({}));

  /** Empty before the platform has told it once: that isn't yet "not completed". */
  get profileStatus(): Partial<ProfileCompletionSteps> {
    return this.steps();
  }

  /** A missing flag counts as not completed. */
  set profileStatus(steps: Partial<ProfileCompletionSteps>) {
    this.steps.set({ ...nothingCompleted(), ...steps });
  }

  markCompleted(step: keyof ProfileCompletionSteps): void {
    this.steps.update((steps) => ({ ...steps, [step]: true }));
  }
}
