import type { ProfileFieldRule } from '@app/core/profile/profile-form-permissions';
import type { GeneralConfigurations } from '@app/core/session/session-records';
import type { EmploymentHistoryType } from '../resume-records';

interface EmploymentKind {
  readonly type: EmploymentHistoryType;
  readonly label: string;
  /** Its name in the agency's configuration. */
  readonly section: string;
  /** Each kind has permissions of its own, which begin so. */
  readonly prefix: 'HE' | 'PE' | 'GE';
}

/** What an entry of the employment history can be. */
const KINDS: readonly EmploymentKind[] = [
  {
    type: 'CLINICAL',
    label: 'Enter Healthcare Employment',
    section: 'CLINICAL_EMPLOYMENT',
    prefix: 'HE',
  },
  {
    type: 'NON_CLINICAL',
    label: 'Enter Professional Employment',
    section: 'PROFESSIONAL_EMPLOYMENT',
    prefix: 'PE',
  },
  {
    type: 'GAP',
    label: 'Gap of  Employment',
    section: 'GAP_OF_EMPLOYMENT',
    prefix: 'GE',
  },
];

type Configuration = GeneralConfigurations['employmentHistoryConfiguration'];

/** The kind with which a new entry begins, also where the agency doesn't offer it for choice. */
export function firstKind(configuration: Configuration): EmploymentHistoryType {
  const kind = KINDS.find(({ section }) => section === configuration?.defaultSection);
  return kind?.type ?? 'CLINICAL';
}

export function offeredKinds(configuration: Configuration): readonly EmploymentKind[] {
  return KINDS.filter(({ section }) => !configuration?.sectionsToHide?.includes(section));
}

/** What the agency's permissions for a field end in. */
export type EmploymentKey =
  | 'COUNTRY'
  | 'STATE'
  | 'CITY'
  | 'CITY_TEXT'
  | 'CE'
  | 'FACILITY'
  | 'FCN'
  | 'MFN'
  | 'MLN'
  | 'MPN'
  | 'CAR'
  | 'RESP'
  | 'TITLE'
  | 'RFLJ'
  | 'PT'
  | 'SPM'
  | 'AN'
  | 'AP'
  | 'CN'
  | 'PERCEPTOR'
  | 'UF'
  | 'HS'
  | 'US'
  | 'PR'
  | 'TL'
  | 'PL'
  | 'NICUL'
  | 'CCSE'
  | 'TH'
  | 'MD'
  | 'GPE';

export function fieldRule(type: EmploymentHistoryType, key: EmploymentKey) {
  const prefix = KINDS.find((each) => each.type === type)?.prefix ?? 'HE';
  return {
    section: 'WORKHISTORY',
    viewKey: `${prefix}_WORKHISTORY_VIEW_${key}`,
    requiredKey: `${prefix}_WORKHISTORY_REQ_${key}`,
  } as const satisfies ProfileFieldRule;
}
