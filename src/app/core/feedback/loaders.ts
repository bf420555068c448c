import { inject, Service } from '@angular/core';
import { NetworkStatus } from '../device/network-status';
import { environment } from '../settings/environment';
import { toHtml } from './markup';
import { OverlayControllers } from './overlay-controllers';

/** Each loader belongs to a call: one that wasn't shown yet when its call ended never appears. */
@Service()
export class Loaders {
  private readonly controllers = inject(OverlayControllers);
  private readonly network = inject(NetworkStatus);

  private readonly shown = new Set<HTMLIonLoadingElement>();
  private closing: Promise<unknown> = Promise.resolve();
  private dismissals = 0;

  /**
   * Completes when the loader is up, or when it isn't needed any more. `after`: milliseconds before which nobody would
   * notice that they wait.
   */
  async presentLoader(message?: string, { after = 0 } = {}): Promise<void> {
    const dismissalsBefore = this.dismissals;
    if (after) await new Promise((wake) => setTimeout(wake, after));
    if (dismissalsBefore !== this.dismissals) return;
    if (!this.network.connected()) return;
    // A loader that can't be fetched must not end what it is shown for.
    const loaders = await this.controllers.loaders().catch(() => undefined);
    const loader = await loaders?.create(loaderOptions(message));
    if (!loader) return;
    // Its call or its session may have ended meanwhile: nobody would close this loader then.
    if (dismissalsBefore !== this.dismissals) {
      loader.remove();
      return;
    }
    this.shown.add(loader);
    await loader.present();
    if (!this.shown.has(loader)) this.close(loader);
  }

  /** Closes every loader, also those of other calls and those that are still on their way. */
  dismissLoader(): void {
    this.dismissals++;
    for (const loader of this.shown) this.close(loader);
    this.shown.clear();
  }

  /** Completes when no loader is on its way out any more. False: a call still runs below one. */
  async loaderClosed(): Promise<boolean> {
    await this.closing;
    return this.shown.size === 0;
  }

  /** One after the other: when two close together, the page stays hidden from screen readers. */
  private close(loader: HTMLIonLoadingElement): void {
    const close = () => loader.dismiss();
    this.closing = this.closing.then(close, close);
  }
}

function loaderOptions(message?: string) {
  if (!environment.agencyConfig.useNewLoader) return { message: 'Loading...' };
  return {
    message: toHtml(message),
    spinner: null,
    translucent: true,
    showBackdrop: false,
    cssClass: 'loaderBg',
  };
}
