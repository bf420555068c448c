import type { RefresherCustomEvent } from '@ionic/angular';

/** Ends a pull to refresh. Most lists come sooner, but the person shall see that something happened. */
export function endRefresh({ target }: RefresherCustomEvent): void {
  setTimeout(() => void target.complete(), 1000);
}
