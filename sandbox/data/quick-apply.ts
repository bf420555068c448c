import type {
  CandidateReference,
  EmploymentDetails,
} from '../../src/app/profile/profile-summary.ts';
import { day } from './dates.ts';

/** What a candidate keeps ready for quick applications. */
export interface QuickApplyFile {
  readonly references: CandidateReference[];
  resume?: { readonly name: string; readonly content: Blob; readonly updated: string };
  employment: EmploymentDetails;
  /** The agency may apply to matching jobs by itself. */
  autoSubmit: boolean;
}

export const emptyFile = (): QuickApplyFile => ({
  references: [],
  employment: {},
  autoSubmit: false,
});

/** Two references, a resume and the answers to the older questions. */
export const fullFile = (): QuickApplyFile => ({
  references: [
    reference(401, 'Grace', 'Okafor', 'Charge Nurse'),
    reference(402, 'Daniel', 'Reyes', 'Nurse Manager'),
  ],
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

const reference = (id: number, firstName: string, lastName: string, title: string) => ({
  id,
  firstName,
  lastName,
  title,
  phone: `5550100${id}`,
  email: `${firstName}.${lastName}@example.com`.toLowerCase(),
  facilityNameOrNumber: 'Lakeside General Hospital',
  bestTimeToContact: 'AFTERNOON',
});
