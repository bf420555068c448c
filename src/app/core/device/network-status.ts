import { Service, signal } from '@angular/core';
import { isNativeApp } from './device-platform';

/** What Chrome tells of the network; other browsers say nothing. */
interface Connection {
  readonly saveData?: boolean;
  /** "slow-2g", "2g", "3g" or "4g", by how fast it is. */
  readonly effectiveType?: string;
}

/** Whether the device has a network. */
@Service()
export class NetworkStatus {
  readonly connected = signal(navigator.onLine);

  /** What nobody has asked for yet may be fetched: there is a fast network, and its owner doesn't want to save data. */
  isAmple(): boolean {
    const { connection } = navigator as { connection?: Connection };
    const isSlow = /[23]g$/.test(connection?.effectiveType ?? '');
    return this.connected() && !isSlow && !connection?.saveData;
  }

  async watch(listener: (connected: boolean) => void): Promise<void> {
    const change = (connected: boolean) => {
      // An Android phone also tells of a signal that got weaker, and of every return to the app.
      if (connected === this.connected()) return;
      this.connected.set(connected);
      listener(connected);
    };
    if (!isNativeApp) {
      addEventListener('online', () => change(true));
      addEventListener('offline', () => change(false));
      return;
    }
    const { Network } = await import('@capacitor/network');
    await Network.addListener('networkStatusChange', (status) => change(status.connected));
    this.connected.set((await Network.getStatus()).connected);
  }
}
