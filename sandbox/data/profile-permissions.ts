import { ProfileFieldPermissions } from '../../src/app/core/profile/profile-field-permissions.ts';
import type { sampleAgency } from './agency.ts';

type Agency = Pick<ReturnType<typeof sampleAgency>, 'kind' | 'required'>;

/** Fields that most agencies insist on; all others are shown but may stay empty. */
const mostRequire = [
  'CERT_REQ_EXP_DATE',
  'LICENSE_REQ_LIC_NUM',
  'LICENSE_REQ_EXP_DATE',
  'EDU_REQ_FS',
  'EDU_REQ_GD',
  'WORKHISTORY_REQ_FACILITY',
  'WORKHISTORY_REQ_STATE',
  'WORKHISTORY_REQ_CITY',
  'REF_REQ_FHN',
  'REF_REQ_EMAIL',
  'REF_REQ_PN',
  'PERSONAL_INFO_REQ_FRST_NM',
  'PERSONAL_INFO_REQ_FRST_LN',
  'PERSONAL_INFO_REQ_EMAIL',
  'PERSONAL_INFO_REQ_PHONE',
];

/** A bare agency shows these alone: cities without their states, and the license without its day. */
const few = ['_FHN', '_FACILITY', '_CITY', '_PC', '_PHONE', '_LIC_NUM', '_TODT', '_GD'];

/** Physicians are asked for less. */
const notForPhysicians = ['PERSONAL_INFO_VIEW_COMP_CHARTING', 'PERSONAL_INFO_VIEW_EQU_INST'];

const isRequirement = (key: string) => key.includes('_REQ_') || key === 'PERSONAL_INFO_RDS_PREF';

function isGranted(key: string, { kind, required }: Agency): boolean {
  // Places are looked up; the texts are for agencies that have them typed.
  if (key.endsWith('_TEXT')) return false;
  if (isRequirement(key)) {
    return ['strict', 'bare'].includes(kind) || [...mostRequire, ...required].includes(key);
  }
  return kind !== 'bare' || few.some((ending) => key.endsWith(ending));
}

/** Which parts of the profile exist for a candidate, and which fields of their forms. */
export function profilePermissions(agency: Agency, offeringId: string) {
  const keysOf = (section: keyof typeof ProfileFieldPermissions) =>
    ProfileFieldPermissions[section].filter((key) => isGranted(key, agency));
  const isMore = agency.kind !== 'bare';
  return {
    permissionSection: {
      CERTIFICATION_CREDENTIAL: isMore,
      EDUCATION: isMore,
      WORKHISTORY: true,
      LICENSE: true,
      REFERENCE: true,
      PERSONAL_INFORMATION: true,
      APPLICATION_OF_EMPLOYMENT: isMore,
      DISCLAIMER: isMore,
      SKILLS_CHECKLIST: isMore,
      SERTIFI_CREDENTIALS: isMore,
    },
    permissions: {
      PERSONAL_INFORMATION: keysOf('PERSONAL_INFORMATION').filter(
        (key) => offeringId !== 'PHYS_ADV_PRACTICE' || !notForPhysicians.includes(key),
      ),
      CERTIFICATION_CREDENTIAL: keysOf('CERTIFICATION_CREDENTIAL'),
      EDUCATION: keysOf('EDUCATION'),
      // These are granted by kind: clinical, professional and gap of employment. Nobody is asked where a gap was.
      WORKHISTORY: [
        ...['HE_', 'PE_'].flatMap((prefix) => keysOf('WORKHISTORY').map((key) => prefix + key)),
        ...(isMore ? ['GE_WORKHISTORY_VIEW_CE', 'GE_WORKHISTORY_VIEW_GPE'] : []),
      ],
      LICENSE: keysOf('LICENSE'),
      REFERENCE: keysOf('REFERENCE'),
    },
  };
}
