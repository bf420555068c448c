import { Service } from '@angular/core';
import { isNativeApp } from './device-platform';

/** The number on the app's icon. */
@Service()
export class AppBadge {
  /** There is none where the person has forbidden notifications. */
  async clear(): Promise<void> {
    if (!isNativeApp) return;
    const { Badge } = await import('@capawesome/capacitor-badge');
    await Badge.clear().catch(() => undefined);
  }
}
