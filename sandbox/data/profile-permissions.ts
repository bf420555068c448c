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
  permissions: {},
};
