import { inject, Service } from '@angular/core';
import { AppLifecycle } from '../device/app-lifecycle';
import { DeviceIdentity } from '../device/device-identity';
import { isAndroid, isIos, isNativeApp } from '../device/device-platform';
import type { AppInfo } from '../session/session-records';

/** What the app runs on: an installed app on a phone, or a browser. */
@Service()
export class PlatformInfo {
  private readonly device = inject(DeviceIdentity);
  private readonly app = inject(AppLifecycle);

  /** The device, also when the app runs in its browser. */
  readonly isIos = isIos;
  readonly isAndroid = isAndroid;
  /** As the platform's calls name it. */
  readonly platform = isIos ? 'ios' : isAndroid ? 'android' : 'ionic';

  getDeviceId(): Promise<string> {
    return this.device.getId();
  }

  getAppInfo(): Promise<AppInfo | undefined> {
    return this.app.getInfo();
  }

  isDesktop(): boolean {
    return !isNativeApp && !isIos && !isAndroid;
  }

  isMobileWeb(): boolean {
    return !isNativeApp && (isIos || isAndroid);
  }

  /** The web build, on a desktop or in a phone's browser. */
  isPlatformCheckForShareUrl(): boolean {
    return !isNativeApp;
  }
}
