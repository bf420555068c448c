import { Service } from '@angular/core';
import { isNativeApp } from './device-platform';

/** The picture that the system shows while the app loads. */
@Service()
export class LaunchScreen {
  async hide(): Promise<void> {
    if (!isNativeApp) return;
    const { SplashScreen } = await import('@capacitor/splash-screen');
    await SplashScreen.hide();
  }
}
