import { inject, Service } from '@angular/core';
import { firstValueFrom, from } from 'rxjs';
import { buildSettings } from '../../../generated/build-settings';
import { OverlayControllers } from '../feedback/overlay-controllers';
import { WayOut } from '../feedback/way-out';
import { SessionStore } from '../session/session-store';
import { environment } from '../settings/environment';
import { PlatformInfo } from '../settings/platform-info';
import type { MapsApi } from './maps-api';

/** Milliseconds until a script that doesn't come is given up. */
const PATIENCE = 30_000;

interface MapsWindow {
  google?: { readonly maps?: MapsApi };
  initMap?: () => void;
}

/** Brings the maps provider's script into the page when a map is first needed. */
@Service()
export class MapsLoader {
  private readonly controllers = inject(OverlayControllers);
  private readonly session = inject(SessionStore);
  private readonly platform = inject(PlatformInfo);
  private readonly wayOut = inject(WayOut);

  private loading: Promise<MapsApi> | undefined;

  /**
   * All callers share one script; after a failure the next call tries again. `quietly`: for a map that is only a
   * part of its screen, which can be read, and left, without it.
   */
  getGoogleMaps({ quietly = false } = {}): Promise<MapsApi> {
    this.loading ??= this.load(quietly).catch((error: unknown) => {
      this.loading = undefined;
      throw error;
    });
    return this.loading;
  }

  private load(quietly: boolean): Promise<MapsApi> {
    const script = addScript(scriptAddress(this.key()));
    if (quietly) return script;
    const maps = firstValueFrom(this.wayOut.from(from(script)));
    const ended = maps.then(
      () => true,
      () => true,
    );
    void this.showLoader(ended);
    return maps;
  }

  private async showLoader(ended: Promise<boolean>): Promise<void> {
    const loaders = await this.controllers.loaders();
    const loader = await loaders.create({ message: 'Loading Google Map...' });
    // A script that is there by now needs no loader.
    if (await Promise.race([ended, Promise.resolve(false)])) {
      loader.remove();
      return;
    }
    await loader.present();
    await ended;
    await loader.dismiss();
  }

  private key(): string {
    const { googleMapsKeyIonic, googleMapsKeyAndroid, googleMapsKeyIos } =
      this.session.getOrganizationInfo();
    const own = this.platform.isPlatformCheckForShareUrl()
      ? googleMapsKeyIonic
      : this.platform.isAndroid
        ? googleMapsKeyAndroid
        : googleMapsKeyIos;
    return own || environment.googleMapsAPIKey;
  }
}

function scriptAddress(key: string): string {
  const address = new URL(buildSettings.mapsScriptUrl, document.baseURI);
  address.searchParams.set('key', key);
  address.searchParams.set('callback', 'initMap');
  return address.href;
}

function addScript(address: string): Promise<MapsApi> {
  const page = window as unknown as MapsWindow;
  return new Promise((resolve, reject) => {
    const script = Object.assign(document.createElement('script'), { src: address, async: true });
    const settle = () => {
      const maps = page.google?.maps;
      if (maps) {
        resolve(maps);
      } else {
        script.remove();
        reject(new Error('Google maps SDK not available.'));
      }
    };
    // The script calls back once all its parts are there, which may be after it has loaded.
    page.initMap = settle;
    script.onload = () => page.google?.maps ?? settle();
    script.onerror = settle;
    setTimeout(settle, PATIENCE);
    document.head.append(script);
  });
}
