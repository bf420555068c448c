import { Service } from '@angular/core';
import { isNativeApp } from './device-platform';

interface SharedLink {
  readonly text: string;
  readonly url: string;
}

/** The device's own way of passing something on. */
@Service()
export class ShareSheet {
  /** "copied": the browser can't share, so the link lies on the clipboard. */
  async share(link: SharedLink): Promise<'shared' | 'copied' | 'failed'> {
    try {
      if (isNativeApp) {
        const { Share } = await import('@capacitor/share');
        await Share.share({ ...link });
        return 'shared';
      }
      const browser: Partial<Navigator> = navigator;
      if (browser.share) {
        await browser.share(link);
        return 'shared';
      }
      await navigator.clipboard.writeText(link.url);
      return 'copied';
    } catch {
      // Closing the sheet counts as a failure too.
      return 'failed';
    }
  }
}
