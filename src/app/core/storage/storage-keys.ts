/** Keys of the device store that several features share. */
export const StorageKeys = {
  KEY_LOCAL_JOB_PREF: 'localJobPref',
  KEY_LOCAL_SHIFT_PREF: 'localShiftPref',
  KEY_ORG: 'org',
  KEY_FAV_JOBS: 'favJobs',
  KEY_SELECTED_JOBS: 'selectedJobs',
  KEY_SELECTED_JOB_IDS: 'selectedJobIds',
  KEY_JOB_REQUEST_DETAILS: 'jobRequestDetails',
  KEY_CUSTOM_PAY_PACKAGE_DTO: 'customPayPackageDTO',
  KEY_TRIAL_ACCESS_DETAILS: 'trialAccessDetails',
  /** The candidate's id follows: "selectedTab_17". */
  KEY_SELECTED_TAB: 'selectedTab',
  KEY_APPLICATIONS_LIST_STATUS: 'applicationsListStatus',

  ACCESS_TOKEN: 'ACCESS_TOKEN',
  REFRESH_TOKEN: 'REFRESH_TOKEN',
  TOKEN_VERIFIER: 'TOKEN_VERIFIER',
  /** Of whom the platform still thinks as signed in on this device. */
  UNTOLD_SIGN_OUT: 'untoldSignOut',
  USER_INFO: 'userInfo',
  AGENCY_CONFIGURATION: 'agencyConfiguration',
  FCM_REGISTRATION_ID: 'fcmRegistrationId',
  NOTIFICATION_STATUS: 'notificationStatus',
  HOME_PREFERENCE: 'homePreference',
  EMAIL_ID: 'emailId',
  /** A new candidate has not been welcomed on the dashboard yet. */
  FROM_REGISTER_PAGE: 'fromRegisterPage',
  HAS_VIEWED_TUTORIAL: 'hasViewedTutorial',
  HAS_VIEWED_CAMPAIGN: 'hasViewedCampaign',
  LAST_SEEN_CAMPAIGN: 'lastSeenCampaign',
  SELECTED_CAMPAIGN: 'selectedCampaign',
  SHIFT_NOTIFICATION_STATUS: 'shiftNotificationStatus',
} as const;

/** Known to the device whoever uses it. Every other key is its person's and goes when that person does. */
export const deviceKeys: readonly string[] = [
  StorageKeys.KEY_ORG,
  StorageKeys.AGENCY_CONFIGURATION,
  StorageKeys.TOKEN_VERIFIER,
  StorageKeys.UNTOLD_SIGN_OUT,
  StorageKeys.FCM_REGISTRATION_ID,
  StorageKeys.HAS_VIEWED_TUTORIAL,
  StorageKeys.HAS_VIEWED_CAMPAIGN,
  StorageKeys.LAST_SEEN_CAMPAIGN,
  StorageKeys.SELECTED_CAMPAIGN,
  // A visitor's full access lasts over sign-ins.
  StorageKeys.KEY_TRIAL_ACCESS_DETAILS,
  // So do a visitor's favorite facilities.
  'favShift',
  // Candidates by their ids, each with a tour that was taken.
  'isWalkThrough',
  // By which Capacitor knows this browser again.
  '_capuid',
];

/** Of what a candidate has entered and not saved yet. */
export const draftKeys = [
  'timecardDrafts',
  'formDrafts',
  'shiftRequests',
  'shiftCancellations',
  'jobApplications',
  'contractSignatures',
  'sentAccounts',
  'signedForms',
  // The spelling is that of earlier versions.
  'checkListFormDrityStatus',
] as const;
/** Which checklists wait for a signature is still true after a sign-out. */
const UNSIGNED_CHECKLISTS = 'unsignedChecklists';
export type DraftKey = (typeof draftKeys)[number] | typeof UNSIGNED_CHECKLISTS;

/** Each followed by a candidate's id, by which nobody else finds them: "selectedTab_17", "timecardDrafts_17_5". */
export const candidateKeys: readonly string[] = [
  StorageKeys.KEY_SELECTED_TAB,
  UNSIGNED_CHECKLISTS,
  ...draftKeys,
];

/** What somebody new on this device begins with. */
export const firstValues: Readonly<Record<string, string>> = {
  [StorageKeys.NOTIFICATION_STATUS]: 'true',
  [StorageKeys.KEY_LOCAL_JOB_PREF]: JSON.stringify({
    offerings: [],
    professions: [],
    specialties: [],
    orgStates: [],
    jobTypes: [],
    shifts: [],
    shiftTypes: [],
    jobStartDate: null,
  }),
  [StorageKeys.KEY_LOCAL_SHIFT_PREF]: '{}',
};
