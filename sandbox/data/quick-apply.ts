import type { EmploymentDetails } from '../../src/app/profile/profile-summary.ts';
import { day } from './dates.ts';

/** What a candidate keeps ready for quick applications. */
export interface QuickApplyFile {
  resume?: { readonly name: string; readonly content: Blob; readonly updated: string };
  employment: EmploymentDetails;
  /** The agency may apply to matching jobs by itself. */
  autoSubmit: boolean;
}

export const emptyFile = (): QuickApplyFile => ({
  employment: {},
  autoSubmit: false,
});

/** A resume and the answers to the older questions. */
export const fullFile = (): QuickApplyFile => ({
  resume: {
    name: 'Maya Torres RN.pdf',
    content: new Blob(['%PDF-1.4\n%%EOF\n'], { type: 'application/pdf' }),
    updated: day(-40),
  },
  employment: {
    currentJobTypeId: 'TRAVEL',
    yearOfExpPrimaryProf: '6.4',
    licenseNumber: 'RN-204417',
    licenseStateId: 44,
    recentExperience: true,
  },
  autoSubmit: false,
});
