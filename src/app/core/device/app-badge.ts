import { Service } from '@angular/core';
import { isNativeApp } from './device-platform';

/** The number on the app's icon. */
@Service()
export class AppBadge {
  async set(count: number): Promise<void> {
    if (!isNativeApp) return;
    const { Badge } = await import('@capawesome/capacitor-badge');
    await Badge.set({ count });
  }

  async get(): Promise<number> {
    if (!isNativeApp) return 0;
    const { Badge } = await import('@capawesome/capacitor-badge');
    return (await Badge.get()).count;
  }
}
