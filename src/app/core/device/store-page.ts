import { buildSettings } from '../../../generated/build-settings';
import { environment } from '../settings/environment';
import { isIos } from './device-platform';

/** Leaves for the app's page in the phone's store, which opens in place of a web page. */
export function openStorePage(packageId: string): void {
  const { appStoreHost, playStoreHost } = buildSettings;
  const query = new URLSearchParams({ id: packageId, hl: 'en' });
  location.href = isIos
    ? `${appStoreHost}/us/app/id${environment.agencyConfig.iOSid}`
    : `${playStoreHost}/store/apps/details?${query}`;
}
