import { isDevMode, Service } from '@angular/core';
import { isNativeApp } from './device-platform';

const plugin = () => import('appsflyer-capacitor-plugin');

export interface AttributionKeys {
  readonly appID: string;
  readonly devKey: string;
}

/** Tells the attribution service how people came to the app and what they did next; phones only. */
@Service()
export class Attribution {
  readonly isAvailable = isNativeApp;

  async start(keys: AttributionKeys): Promise<void> {
    const { AppsFlyer } = await plugin();
    await AppsFlyer.initSDK({
      ...keys,
      // Its log would hold everything that is sent.
      isDebug: isDevMode(),
      waitForATTUserAuthorization: 10,
      minTimeBetweenSessions: 6,
      registerOnDeepLink: true,
      registerConversionListener: true,
      registerOnAppOpenAttribution: false,
      deepLinkTimeout: 4000,
      useReceiptValidationSandbox: true,
      useUninstallSandbox: true,
    });
  }

  async logEvent(eventName: string, eventValue: object): Promise<void> {
    const { AppsFlyer } = await plugin();
    await AppsFlyer.logEvent({ eventName, eventValue });
  }
}
