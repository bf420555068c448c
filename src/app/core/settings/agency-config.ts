/*
 * Keeps the texts, links and switches of the agencies in one table, keyed by organization
 * identifier. `environment` picks the row of the build's own identifier when its module loads and
 * hands it on as `agencyConfig`. The Pelmoran and KTP rows spread a shared base and add their own
 * fields to it; ORVIA spells out its row, so it lacks whatever it doesn't name. Slogans, links and
 * keys partly come from the build settings, so the same row can hold other values in another
 * build.
 */
import { buildSettings } from '../../../generated/build-settings';

/** What differs between agencies and is fixed when the app is built: texts, links and switches. */
export interface AgencyConfig {
  readonly dashboardJobLabel?: string;
  /** HTML. */
  readonly homeSloganTop?: string;
  readonly homeSloganClinical?: string;
  readonly homeAlreadyTeam?: string;
  readonly getStartedMessage?: string;
  /** HTML. */
  readonly homeSloganBottom?: string;
  /**
   * Header and text come together: a row gives both or leaves the whole field out.
   */
  readonly declinationMessage?: { readonly header: string; readonly message: string };
  readonly accountLockedMessage?: string;
  readonly isShowFeatures?: boolean;
  readonly googleAnalyticsKey?: string;
  readonly isUpdatedLoginFeatureEnabled?: boolean;
  /**
   * Absent counts as false: `environment` fills it in with `?? false`, as happens for ORVIA.
   */
  readonly isGoogleAnalytics?: boolean;
  readonly onboardingDocUnsignedMsg?: string;
  readonly styles?: { readonly barCodeColor: string };
  readonly webUrl?: string;
  /** The full name. Logos write what it adds to `agencyName` in a line below. */
  readonly appDisplayName?: string;
  /**
   * The one field that a row can't leave out: `AppConsts.APPNAME` is taken from it.
   */
  readonly agencyName: string;
  readonly displayCustomSplashScreen?: boolean;
  readonly useNewLoader?: boolean;
  /** App Store identifier of the agency's edition. */
  readonly iOSid?: string;
  /** Sent with attribution events. */
  readonly environment?: string;
  readonly splashFramesTotalCount?: number;
  readonly isNewBottomMenu?: boolean;
  /**
   * This link and the next reach a row through the shared base, so ORVIA has neither and a reader
   * has to expect undefined.
   */
  readonly privacyPolicyURL?: string;
  readonly termsAndConditionsURL?: string;
  readonly completeComplianceFileHeader?: string;
  readonly completeComplianceFileMsg?: string;
  readonly code500ErrorMessage?: string;
}

/**
 * Stands apart from the shared base because ORVIA uses it too, without taking the rest.
 */
const accountLockedMessage =
  'You’ve reached the limit for failed login attempts and your account has been locked. Enter your email address to reset your password and unlock your account.';

/**
 * `contact` has to be a whole sentence: it is put behind the fixed text as it is, after a single
 * space.
 */
const unsignedForms = (contact: string) =>
  `It looks like there are still a few forms to sign. All forms must be signed for your contract to be accepted. To return, simply hit “Review & Sign Contract” again. ${contact}`;

/**
 * A change here reaches the Pelmoran and KTP rows, but not ORVIA. `satisfies` checks the fields
 * against `AgencyConfig` and still keeps the narrower type, which has no `agencyName`: a row that
 * spreads this and forgets its name doesn't compile.
 */
const sharedWithPelmoran = {
  dashboardJobLabel: 'Your Unique Jobs',
  homeSloganTop: buildSettings.homeSlogan,
  homeSloganBottom: buildSettings.homeSlogan,
  getStartedMessage: 'Get Started Here.',
  accountLockedMessage,
  isShowFeatures: false,
  googleAnalyticsKey: buildSettings.googleAnalyticsKey,
  isUpdatedLoginFeatureEnabled: true,
  isGoogleAnalytics: true,
  webUrl: buildSettings.webUrl,
  displayCustomSplashScreen: true,
  iOSid: buildSettings.appStoreId,
  environment: 'PROD',
  splashFramesTotalCount: 124,
  isNewBottomMenu: true,
  privacyPolicyURL: buildSettings.privacyPolicyUrl,
  termsAndConditionsURL: buildSettings.termsUrl,
  completeComplianceFileHeader: "Let's Get Started!",
  completeComplianceFileMsg:
    'Complete your compliance file to work at this facility. A recruiter will be in contact with you soon.',
  code500ErrorMessage: 'Oops...something went wrong.',
} satisfies Partial<AgencyConfig>;

/**
 * The same object stands under three identifiers in the table, so an edit shows in all of them.
 * What differs between those editions can't be told from the row; `isPelmoranEdition` goes by the
 * identifier instead.
 */
const pelmoran: AgencyConfig = {
  ...sharedWithPelmoran,
  homeSloganClinical: 'Nursing, Allied, Therapy, Advance Practice, Physicians & more',
  homeAlreadyTeam: 'Already team Pelmoran?',
  declinationMessage: {
    header: 'Thank you for letting us know',
    message: 'Sorry to hear that. One of our Pelmoran Team members will reach out to you soon.',
  },
  onboardingDocUnsignedMsg: unsignedForms(
    'For any issues/questions, please contact your Pelmoran representative.',
  ),
  styles: { barCodeColor: '#28AED7' },
  appDisplayName: 'Pelmoran',
  agencyName: 'Pelmoran',
  useNewLoader: true,
};

/** One row an agency, by its identifier; the build reads only its own, through `environment.agencyConfig`. */
export const AgencyConfigTable: Readonly<Record<string, AgencyConfig>> = {
  PELMORAN: pelmoran,
  // Two organizations of that agency.
  'Pelmoran Digital': pelmoran,
  'Pelmoran UAT': pelmoran,
  ORVIA: {
    dashboardJobLabel: 'Jobs for you',
    homeSloganTop: 'Search for the Highest-Paying Jobs',
    homeSloganBottom: buildSettings.homeSlogan,
    declinationMessage: {
      header: 'Success',
      message: 'Thank you, your declination is being sent to the facility.',
    },
    accountLockedMessage,
    styles: { barCodeColor: '#28AED7' },
    appDisplayName: 'Orvia',
    agencyName: 'Orvia',
    iOSid: buildSettings.appStoreId,
    environment: 'PROD',
    splashFramesTotalCount: 124,
  },
  KTP: {
    ...sharedWithPelmoran,
    homeSloganClinical: 'Nursing, Allied, Therapy & more',
    homeAlreadyTeam: 'Already team Carrowmede?',
    declinationMessage: {
      header: 'Thank you for letting us know',
      message:
        'We are sorry to hear that. Your recruiter will be reaching out to you soon to discuss your decision.',
    },
    onboardingDocUnsignedMsg: unsignedForms(
      'If there are any issues, please contact your Carrowmede Healthcare representative.',
    ),
    styles: { barCodeColor: '#808080' },
    appDisplayName: 'Carrowmede Healthcare',
    agencyName: 'Carrowmede',
    useNewLoader: false,
  },
};
