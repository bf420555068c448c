import { Service } from '@angular/core';
import { isNativeApp } from './device-platform';

const plugin = () => import('@capawesome/capacitor-badge');

/** The number on the app's icon. There is none in a browser, or where notifications are forbidden. */
@Service()
export class AppBadge {
  /** 0 takes the number away. */
  async setBadge(count: number): Promise<void> {
    if (!isNativeApp) return;
    const { Badge } = await plugin();
    await Badge.set({ count }).catch(() => undefined);
  }

  /** The number that the app has set last: the phone doesn't tell those of pushes. */
  async getBadge(): Promise<number> {
    if (!isNativeApp) return 0;
    const { Badge } = await plugin();
    const badge = await Badge.get().catch(() => undefined);
    return badge?.count ?? 0;
  }
}
