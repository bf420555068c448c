import type {
  AgencyConfiguration,
  OrganizationInfo,
} from '../../src/app/core/session/session-records.ts';
import { MobilePermission } from '../../src/app/core/settings/mobile-permission.ts';
import settings from '../settings.json' with { type: 'json' };

/** Walks switch features on and off, so each world has lists and records of its own. */
type Changeable<Of> = { -readonly [Name in keyof Of]: Of[Name] };

/** The sample agency in other forms, for `AGENCY=strict npm start` and for walks. */
export const agencyKinds = {
  usual: 'most features, and few fields that need an answer',
  full: 'every feature',
  strict: 'every field needs an answer',
  bare: 'no feature, and few fields; each of them, and each hidden one, needs an answer',
} as const;
export type AgencyKind = keyof typeof agencyKinds;

/** What most agencies have switched on: nearly everything, so that every screen can be seen. */
const usual: readonly MobilePermission[] = [
  'DISPLAY_FEEDBACK_SECTION',
  'ENABLE_CUSTOMIZE_PAY_PACKAGES',
  'I_INTERVIEWED_FUNCTIONALITY',
  'ACCEPT_AND_SIGN_CONTRACT',
  'DISPLAY_UPDATED_SCREENS',
  'DISPLAY_INFO_ICON',
  'DISPLAY_MOBILE_PROFILE_SCREENS',
  'DISPLAY_ONBOARDING_DOCS_SCREEN',
  'DISPLAY_MESSAGE_NOTIFY_ME_OFF',
  'DISPLAY_MESSAGE_NOTIFY_ME_ON',
  'DISPLAY_ACCESS_PASS',
  'SUBSCRIBE_TO_NEWSLETTER',
  'TOP_CHOICE',
  'DISPLAY_MESSAGE_NON_HOT_JOB_APPLY',
  'DISPLAY_MESSAGE_HOT_JOB_APPLY',
  'EMAIL_VERIFICATION_CODE',
  'TIMESHEETS_ENABLE_MANUAL_ENTRY',
  'PRN_TIMESHEETS_ENABLE_MANUAL_ENTRY',
  'TIMESHEETS_ENABLE_UPLOAD',
  'ENABLE_PRN_SCREENS',
  'PUSH_NOTIFICATIONS_MY_ALERTS_SCREEN_BLUN_KTP',
  'MOBILE_INSTRUCTIONS',
  'AUTO_SUBMIT_PERMISSION',
  'MARKETING_CAMPAIGN',
  'MOBILE_PAY_STUBS',
];

const organization = () =>
  ({
    id: 41,
    code: settings.organizationIdentifier,
    name: 'Carrowmede Healthcare',
    phone: '555-010-0140',
    agencyId: 7,
    fileUploadSize: 10,
    googleMapsKeyIonic: settings.mapsKey,
    googleMapsKeyAndroid: settings.mapsKey,
    googleMapsKeyIos: settings.mapsKey,
  }) satisfies OrganizationInfo;

function permissionsOf(kind: AgencyKind): MobilePermission[] {
  if (kind === 'bare') return [];
  return kind === 'full' ? Object.values(MobilePermission) : [...usual];
}

const configuration = (kind: AgencyKind): Changeable<AgencyConfiguration> => ({
  mobilePermissions: permissionsOf(kind),
  defaultJobListingScreenView: 'HIGHEST_PAYING',
  secondaryJobListingScreenView: 'HIGHEST_PAYING',
  currentIosVersion: '1.0',
  currentAndroidVersion: '1.0',
  hideUpdateButton: false,
  iosDisplayVersion: '1.0.0',
  androidDisplayVersion: '1.0.0',
  // Off at first: a campaign would cover the first screen of every start.
  enableMarketingCampaign: false,
  appFlyerEnabled: false,
  appId: '',
  devKey: '',
});

/** The sample agency, with everything that is the same for all of its candidates. */
export const sampleAgency = (kind: AgencyKind) => ({
  kind,
  /** Fields that need an answer beside those of this kind of agency. */
  required: [] as string[],
  organization: organization(),
  configuration: configuration(kind),
  permissions: permissionsOf(kind),
  contact: {
    phone: '555-010-0140',
    contactUsMessage: 'We answer every day between 7 AM and 9 PM.',
  },
  recruiter: {
    name: 'Elena Marsh',
    email: 'elena.marsh@carrowmede.test',
    phone: '555-010-0141',
  },
  specialist: {
    name: 'Tobias Reed',
    email: 'tobias.reed@carrowmede.test',
    phone: '(555) 010-0142',
  },
  campaigns: [
    {
      id: 2,
      label: 'Winter bonus',
      url: new URL('winter-bonus', settings.termsUrl).href,
      displayOnLoad: true,
      displayFrequency: 7,
      htmlTemplate: `<h2>Winter bonus</h2>
<p>Earn <b>$750</b> more on every assignment that starts before spring.</p>
<button data-action="next" data-type="url" data-content="${settings.termsUrl}">Read the terms</button>
<button data-action="close">Not now</button>`,
    },
  ],
});
