import { Service } from '@angular/core';
import { isNativeApp } from './device-platform';

/** Web pages shown over the app. */
@Service()
export class InAppBrowser {
  /** Opens an address; `finished` runs once when the person closes it. False: it could not open. */
  async open(url: string, finished?: () => void): Promise<boolean> {
    return isNativeApp ? this.openNative(url, finished) : this.openWindow(url, finished);
  }

  private async openNative(url: string, finished?: () => void): Promise<boolean> {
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

  private openWindow(url: string, finished?: () => void): boolean {
    const page = window.open('about:blank', '_blank');
    if (!page) return false;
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
