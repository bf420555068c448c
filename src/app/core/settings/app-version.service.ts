/*
 * Compares the installed version with the newest one that the agency's configuration names, and
 * offers the store in an alert when it is older. Without an installed version the check ends at
 * once. The alert's promise stays in `updateAlert` while it is open, so that a repeated check
 * finds it and either leaves it alone or replaces it.
 */
import { inject, Service } from '@angular/core';
import { openStorePage } from '../device/store-page';
import { FeedbackService } from '../feedback/feedback.service';
import { SessionStore } from '../session/session-store';
import { isOlder } from './app-version-rules';
import { ConfigurationService } from './configuration.service';
import { PlatformInfo } from './platform-info';

/** Leads people with an old version of the installed app to its store. */
@Service()
export class AppVersionService {
  private readonly configuration = inject(ConfigurationService);
  private readonly feedback = inject(FeedbackService);
  private readonly platform = inject(PlatformInfo);
  private readonly session = inject(SessionStore);

  private updateAlert: Promise<HTMLIonAlertElement> | undefined;

  /** Compares with the agency's configuration as last fetched. */
  async checkAppVersion(): Promise<void> {
    const installed = await this.getAppVersion();
    if (!installed) return;
    // Without `mobilePermissions` the configuration counts as not fetched yet. Should the version
    // still be absent afterwards, `isOlder` gets undefined, reads it as 0.0 and answers false: no
    // alert.
    if (!this.session.getAgencyConfig().mobilePermissions) {
      await this.configuration.fetchConfiguration();
    }
    const { currentIosVersion, currentAndroidVersion } = this.session.getAgencyConfig();
    const newest = this.platform.isIos ? currentIosVersion : currentAndroidVersion;
    if (isOlder(installed, newest)) await this.platformCheckModals();
  }

  /** None in a browser. */
  async getAppVersion(): Promise<string | undefined> {
    return (await this.platform.getAppInfo())?.appVersion;
  }

  private async platformCheckModals(): Promise<void> {
    const forced = this.session.getAgencyConfig().hideUpdateButton ?? false;
    const former = this.updateAlert;
    // An alert that can't be put off stays; one that can be is shown anew.
    if (former && forced) return;
    const alert = this.presentUpdateAlert(forced);
    // Set before the first await, so that a check which starts meanwhile already finds this alert.
    this.updateAlert = alert;
    await (await former)?.dismiss();
    await (await alert).onDidDismiss();
    // A later check may have put its own alert here; then the field is no longer this call's to
    // clear.
    if (this.updateAlert === alert) this.updateAlert = undefined;
  }

  private presentUpdateAlert(forced: boolean): Promise<HTMLIonAlertElement> {
    const later = { text: 'Update later ', role: 'cancel', cssClass: 'secondary' };
    const openStore = () => {
      void this.platform.getAppInfo().then((app) => openStorePage(app?.packageId ?? ''));
      // Ionic keeps an alert open when its handler returns false, so a forced one is still there
      // after the store has opened.
      return !forced;
    };
    return this.feedback.presentAlert({
      hiderHeader: true,
      message:
        'Uh oh! Looks like you’re using an older version of our app. Click here to update to the latest version!',
      buttons: [...(forced ? [] : [later]), { text: 'OK', role: 'ok', handler: openStore }],
    });
  }
}
