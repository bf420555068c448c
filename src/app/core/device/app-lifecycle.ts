import { Service } from '@angular/core';
import type { AppInfo } from '../session-records';
import { isNativeApp } from './device-platform';

/** The installed app: its version, and its return to the foreground. */
@Service()
export class AppLifecycle {
  async getInfo(): Promise<AppInfo | undefined> {
    if (!isNativeApp) return undefined;
    const { App } = await import('@capacitor/app');
    const { build, id, version } = await App.getInfo();
    return { appBuild: build, appVersion: version, packageId: id };
  }

  async onResume(listener: () => void): Promise<void> {
    if (!isNativeApp) return;
    const { App } = await import('@capacitor/app');
    await App.addListener('resume', listener);
  }
}
