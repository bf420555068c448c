import { TestBed } from '@angular/core/testing';
import { LoadingController } from '@ionic/angular/loading-controller';
import { NEVER } from 'rxjs';
import { SessionStore } from '../session/session-store';
import { PlatformInfo } from '../settings/platform-info';
import { MapsLoader } from './maps-loader';

describe('MapsLoader', () => {
  const page = window as unknown as { google?: unknown; initMap: () => void };
  // Finds the loader's scripts by the callback name in their address, afresh on each call.
  const scripts = () => [
    ...document.head.querySelectorAll<HTMLScriptElement>('script[src*="initMap"]'),
  ];

  // The keys stand for the organization's info; an empty object makes the loader fall back on the
  // environment's key.
  function create(platform: { isWeb: boolean; isAndroid: boolean }, keys: object): MapsLoader {
    const info = {
      isPlatformCheckForShareUrl: () => platform.isWeb,
      isAndroid: platform.isAndroid,
    };
    const loader = {
      present: () => Promise.resolve(),
      dismiss: () => Promise.resolve(),
      remove: () => undefined,
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: PlatformInfo, useValue: info },
        { provide: SessionStore, useValue: { getOrganizationInfo: () => keys, ended: NEVER } },
        { provide: LoadingController, useValue: { create: () => Promise.resolve(loader) } },
      ],
    });
    return TestBed.inject(MapsLoader);
  }

  // A leftover google object would let the next failing load succeed, and a leftover script would
  // spoil the counts.
  afterEach(() => {
    delete page.google;
    for (const script of scripts()) script.remove();
  });

  it('adds the script once for all who ask, and waits until it calls back', async () => {
    const loader = create({ isWeb: true, isAndroid: false }, {});
    const asked = [loader.getGoogleMaps(), loader.getGoogleMaps()];
    // The script is in the page before anything is awaited, and the second call gets the promise
    // of the first.
    expect(scripts()).toHaveLength(1);

    const maps = {};
    page.google = { maps };
    // The maps must be in place before this call, because the callback looks for them at once and
    // rejects without them.
    page.initMap();
    expect(await Promise.all(asked)).toEqual([maps, maps]);
    expect(await loader.getGoogleMaps()).toBe(maps);
    expect(scripts()).toHaveLength(1);
  });

  it('says that there are no maps, and tries again when asked again', async () => {
    const loader = create({ isWeb: true, isAndroid: false }, {});
    // A script that loads without bringing maps fails like one that doesn't load. The second round
    // also shows that the failed promise was dropped, since a new script has to be there to
    // receive the event.
    for (const event of ['error', 'load']) {
      const asked = loader.getGoogleMaps();
      scripts()[0]?.dispatchEvent(new Event(event));
      await expect(asked).rejects.toThrow('Google maps SDK not available.');
      expect(scripts()).toHaveLength(0);
    }
  });

  // The first row is both web and Android, which shows that the web check comes first.
  it.each([
    ['the web build', { isWeb: true, isAndroid: true }, 'web'],
    ['Android', { isWeb: false, isAndroid: true }, 'android'],
    ['iOS', { isWeb: false, isAndroid: false }, 'ios'],
  ])("takes the organization's key for %s", (_, platform, key) => {
    const keys = {
      googleMapsKeyIonic: 'web',
      googleMapsKeyAndroid: 'android',
      googleMapsKeyIos: 'ios',
    };
    // Nobody answers: it gives up while other tests run.
    create(platform, keys)
      .getGoogleMaps()
      .catch(() => undefined);
    // Can be read without waiting, as the script is added during the call.
    expect(new URL(scripts()[0]?.src ?? '').searchParams.get('key')).toBe(key);
  });
});
