import { ProfileFieldPermissions } from '../../src/app/core/profile/profile-field-permissions.ts';

/** Fields that this agency insists on; all others are shown but may stay empty. */
const required = [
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

/** This agency has cities chosen from a list, not typed. */
const hidden = ['EDU_VIEW_CITY_TEXT', 'WORKHISTORY_VIEW_CITY_TEXT'];

const granted = (keys: readonly string[]) =>
  keys.filter((key) => (key.includes('_REQ_') ? required.includes(key) : !hidden.includes(key)));

/** Work history keys are granted by kind: clinical, professional and gap of employment. */
const workHistory = [
  ...['HE_', 'PE_'].flatMap((kind) =>
    granted(ProfileFieldPermissions.WORKHISTORY).map((key) => kind + key),
  ),
  // Nobody is asked where a gap was.
  'GE_WORKHISTORY_VIEW_CE',
  'GE_WORKHISTORY_VIEW_GPE',
];

/** Physicians are asked for less. */
const notForPhysicians = ['PERSONAL_INFO_VIEW_COMP_CHARTING', 'PERSONAL_INFO_VIEW_EQU_INST'];

export const personalPermissions = (offeringId: string) =>
  granted(ProfileFieldPermissions.PERSONAL_INFORMATION).filter(
    (key) => offeringId !== 'PHYS_ADV_PRACTICE' || !notForPhysicians.includes(key),
  );

/** Which parts of the profile exist for a candidate, and which fields of their forms. */
export const profilePermissions = {
  permissionSection: {
    CERTIFICATION_CREDENTIAL: true,
    EDUCATION: true,
    WORKHISTORY: true,
    LICENSE: true,
    REFERENCE: true,
    PERSONAL_INFORMATION: true,
    APPLICATION_OF_EMPLOYMENT: true,
    DISCLAIMER: true,
    SKILLS_CHECKLIST: true,
    SERTIFI_CREDENTIALS: true,
  },
  permissions: {
    CERTIFICATION_CREDENTIAL: granted(ProfileFieldPermissions.CERTIFICATION_CREDENTIAL),
    EDUCATION: granted(ProfileFieldPermissions.EDUCATION),
    WORKHISTORY: workHistory,
    LICENSE: granted(ProfileFieldPermissions.LICENSE),
    // Places are looked up; the texts are for agencies that have them typed.
    REFERENCE: granted(ProfileFieldPermissions.REFERENCE).filter((key) => !key.endsWith('_TEXT')),
  },
};
