import { inject } from '@angular/core';
import { NetworkStatus } from './device/network-status';

/** Resolves when nothing else happens. */
export function idle(): Promise<void> {
  return new Promise((resolve) => {
    // Safari has no idle callback.
    if ('requestIdleCallback' in window) requestIdleCallback(() => resolve());
    else setTimeout(resolve, 200);
  });
}

/** Goes on when the work is done, or after so many milliseconds without it. */
export async function waitAtMost(milliseconds: number, work: Promise<unknown>): Promise<void> {
  await Promise.race([work, new Promise((resolve) => setTimeout(resolve, milliseconds))]);
}

/** Lets a component fetch code that it will need at a tap. */
export function preload(load: () => Promise<unknown>): void {
  const network = inject(NetworkStatus);
  void idle()
    // Some browsers never ask a second time for a file that they failed to get.
    .then(() => (network.connected() ? load() : undefined))
    .catch(() => undefined);
}
