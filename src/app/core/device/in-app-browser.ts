import { Service } from '@angular/core';
import { isNativeApp } from './device-platform';

/** An address that is known, or the one that a request under way will bring; none when there is no page. */
export type WebAddress = string | Promise<string | undefined>;

/** Web pages shown over the app. */
@Service()
export class InAppBrowser {
  /**
   * Opens an address; `finished` runs once when the person closes it. False: it could not open. To be called
   * in the tap itself: later on, a phone's browser lets no page open.
   */
  open(address: WebAddress, finished?: () => void): Promise<boolean> {
    return isNativeApp ? this.openNative(address, finished) : this.openWindow(address, finished);
  }

  private async openNative(address: WebAddress, finished?: () => void): Promise<boolean> {
    const url = await address;
    if (!url) return false;
    const { Browser } = await import('@capacitor/browser');
    const listener = await Browser.addListener('browserFinished', () => {
      void listener.remove();
      finished?.();
    });
    try {
      await Browser.open({ url });
      return true;
    } catch {
      // A phone may have no browser; a page opened later must not tell this caller that it closed.
      await listener.remove();
      return false;
    }
  }

  private async openWindow(address: WebAddress, finished?: () => void): Promise<boolean> {
    const page = window.open('about:blank', '_blank');
    if (!page) return false;
    page.document.title = page.document.body.textContent = 'One moment, please…';
    const url = await address;
    if (!url || page.closed) {
      page.close();
      return false;
    }
    // The page must not reach back into the app, but the app has to see when it closes.
    page.opener = null;
    page.location.href = url;
    const watch = setInterval(() => {
      if (!page.closed) return;
      clearInterval(watch);
      finished?.();
    }, 300);
    return true;
  }
}
