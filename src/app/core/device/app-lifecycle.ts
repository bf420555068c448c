import { Service } from '@angular/core';
import type { AppInfo } from '../session/session-records';
import { isNativeApp } from './device-platform';

const plugin = () => import('@capacitor/app');

/** The installed app: its version, and its return to the foreground. */
@Service()
export class AppLifecycle {
  async getInfo(): Promise<AppInfo | undefined> {
    if (!isNativeApp) return undefined;
    const { App } = await plugin();
    const { build, id, version } = await App.getInfo();
    return { appBuild: build, appVersion: version, packageId: id };
  }

  async onResume(listener: () => void): Promise<void> {
    if (!isNativeApp) return;
    const { App } = await plugin();
    await App.addListener('resume', listener);
  }

  /** Without a listener Android walks back through the addresses, whatever lies over the page. */
  async takeOverBackButton(): Promise<void> {
    if (!isNativeApp) return;
    const { App } = await plugin();
    await App.addListener('backButton', () => undefined);
  }

  /** Back to the phone's own screen, as its home button does. */
  async minimize(): Promise<void> {
    const { App } = await plugin();
    await App.minimizeApp();
  }
}
