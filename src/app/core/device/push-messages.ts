import { Service, signal } from '@angular/core';
import type { PushNotificationSchema } from '@capacitor/push-notifications';
import { isNativeApp } from './device-platform';

export interface PushListeners {
  readonly registered: (token: string) => void;
  /** It arrived while the app was in the foreground. */
  readonly received: (message: PushNotificationSchema) => void;
  readonly tapped: (message: PushNotificationSchema) => void;
}

const plugin = () => import('@capacitor/push-notifications');

/** Push notifications of the phone. */
@Service()
export class PushMessages {
  private isRegistered = false;
  /** The phone shows none of them. It is asked at each start and each return to the app. */
  readonly isRefused = signal(false);

  /** Asks the person once, then registers the device. Fails where there is no push service. */
  async start(listeners: PushListeners): Promise<void> {
    if (!isNativeApp) throw new Error('A browser has no push service.');
    const { PushNotifications } = await plugin();
    // Listening comes first: a tap that started the app is told as soon as somebody listens.
    await PushNotifications.addListener('registration', ({ value }) => {
      this.isRegistered = true;
      listeners.registered(value);
    });
    await PushNotifications.addListener('registrationError', ({ error }) =>
      console.warn('Push registration failed.', error),
    );
    await PushNotifications.addListener('pushNotificationReceived', listeners.received);
    await PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) =>
      listeners.tapped(notification),
    );
    const { receive } = await PushNotifications.requestPermissions();
    if (receive === 'granted') await this.register();
  }

  /** Until it has worked. Notifications that were refused at first may have been allowed in the phone's settings since. */
  async registerIfPermitted(): Promise<void> {
    if (!this.isRegistered && (await this.isPermitted())) await this.register();
  }

  private async register(): Promise<void> {
    const { PushNotifications } = await plugin();
    await PushNotifications.register();
  }

  async isPermitted(): Promise<boolean> {
    const { PushNotifications } = await plugin();
    const { receive } = await PushNotifications.checkPermissions();
    this.isRefused.set(receive !== 'granted');
    return receive === 'granted';
  }
}
