import { buildSettings } from '../../../generated/build-settings';
import { AgencyConfigTable } from './agency-config';

const apiRoot = `${buildSettings.apiHost}/api`;
const mobileService = `${apiRoot}/orviamobile-api`;
const perDiemService = `${apiRoot}/mobile-prn-service`;
// eslint-disable-next-line @typescript-eslint/no-non-null-assertion -- the build stops without a row
const agencyConfig = AgencyConfigTable[buildSettings.organizationIdentifier]!;

/** The platform's addresses and this build's keys. Never log or show the keys. */
export const environment = {
  production: true,
  apiHost: buildSettings.apiHost,
  /** HTTP Basic credentials of the app's OAuth client. */
  authkey: buildSettings.oauthClient,
  /** Ends with "/": the organization's id or identifier follows. */
  baseUrl: `${mobileService}/v1/insecure/organizations/`,
  apiOauthUrl: `${buildSettings.apiHost}/auth/oauth2/token`,
  baseConst_v1: `${mobileService}/v1`,
  baseConst: `${mobileService}/v2`,
  baseConst_v3: `${mobileService}/v3`,
  baseConst_v4: `${mobileService}/v4`,
  baseConst_v5: `${mobileService}/v5`,
  apiMobilePRNService_v1: `${perDiemService}/v1`,
  apiMobilePRNService: perDiemService,
  apiMobilePRNService_v2: `${perDiemService}/v2`,
  apiUserServiceUrl: `${apiRoot}/user-service`,
  apiVaskServiceUrl: `${apiRoot}/vask-service`,
  apiClientServiceUrl: `${apiRoot}/client-service`,
  apiClientMobileServiceUrl_v1: `${apiRoot}/client-mobile-service/v1`,
  apiDocumentServiceUrl: `${apiRoot}/document-service`,
  apiProphecyServiceUrl: `${apiRoot}/prophecy-service`,
  apiComplianceServiceUrl: `${apiRoot}/compliance-service`,
  apiPRNDealSheetServiceUrl: `${apiRoot}/prn-deal-sheet-service`,
  googleMapsAPIKey: buildSettings.mapsKey,
  organizationIdentifier: buildSettings.organizationIdentifier,
  agencyConfig,
  googleAnalyticsKey: agencyConfig.googleAnalyticsKey,
  isGoogleAnalytics: agencyConfig.isGoogleAnalytics ?? false,
  /** Header "credential" of per-diem calls that carry no token. */
  orviaPRNAuthKey: buildSettings.perDiemCredential,
} as const;

/** The app's name in titles and texts. */
export const AppConsts = { APPNAME: agencyConfig.agencyName } as const;

/** The agency has two editions of its own under these identifiers; some texts and links differ there. */
export const isPelmoranEdition = ['Pelmoran Digital', 'Pelmoran UAT'].includes(
  environment.organizationIdentifier,
);
