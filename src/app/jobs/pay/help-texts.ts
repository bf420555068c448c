import type { CandidatePayPackageOptions } from '@app/core/api/pay-package-records';
import type { JobPayDetails } from '../job-pay-package';

/** What the agency explains of a package; may hold markup. */
export interface HelpTexts {
  readonly housing?: string | null | undefined;
  readonly benefits?: string | null | undefined;
  readonly travel?: string | null | undefined;
}

export function helpTexts(source: JobPayDetails | CandidatePayPackageOptions): HelpTexts {
  return {
    housing: source.housingInformation,
    benefits: source.benefitsInformation,
    travel: source.travelAllowanceInformation,
  };
}

export function takeHomeHelp({ takeHomePercentage }: JobPayDetails): string {
  return takeHomePercentage
    ? 'The Pay Package details shown is an estimated breakdown. Estimated take home is based on a ' +
        `${takeHomePercentage}% tax burden.`
    : '';
}
