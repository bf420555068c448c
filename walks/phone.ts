import type { Page } from '@playwright/test';

/** Plugins of the phone and the methods that the app's code may call on them. */
const plugins: Readonly<Record<string, string>> = {
  App: 'getInfo getState getLaunchUrl exitApp minimizeApp',
  Badge: 'get set clear increase decrease isSupported checkPermissions requestPermissions',
  Browser: 'open close',
  Device: 'getId getInfo getLanguageCode getLanguageTag',
  DocumentScanner: 'scanDocument',
  FileOpener: 'open',
  FilePicker: 'pickFiles pickImages',
  Filesystem:
    'writeFile appendFile readFile getUri stat mkdir rmdir readdir deleteFile checkPermissions requestPermissions',
  Keyboard: 'getResizeMode setAccessoryBarVisible',
  NativeBiometric: 'isAvailable verifyIdentity setData getSecureData isDataSaved deleteData',
  Network: 'getStatus',
  Preferences: 'get set remove keys clear',
  PushNotifications: 'checkPermissions requestPermissions register removeAllDeliveredNotifications',
  SecureStorage: 'internalGetItem internalSetItem internalRemoveItem internalGetPrefixedKeys',
  Share: 'canShare share',
  SplashScreen: 'show hide',
};

type Options = Readonly<Record<string, string | number>>;
/** By "Plugin.method": the reply, or what makes it. An error that is thrown reaches the app, its message as code. */
export type Answers = Readonly<Record<string, unknown>>;

/** The phone that the app believes to run on; it outlives reloads, as a real one does. */
export class Phone {
  badge = 0;
  /** The app has made way for the phone's own screen. */
  minimized = false;
  /** Web pages opened over the app; `emit('Browser.browserFinished')` closes them. */
  readonly opened: string[] = [];
  /** Those that the app has closed itself. */
  closed = 0;
  /** Whoever uses it has seen the tutorials, with which the very first run begins. */
  readonly preferences = new Map([['hasViewedTutorial', '1.0.0']]);
  readonly keychain = new Map<string, string>();
  readonly files = new Map<string, string>();
  readonly #page: Page;
  readonly #answers: Answers;

  constructor(page: Page, answers: Answers) {
    this.#page = page;
    this.#answers = { ...this.#usual(), ...answers };
  }

  /** Something happens on the phone: 'App.resume', 'PushNotifications.pushNotificationReceived', … */
  async emit(event: string, data: object = {}): Promise<void> {
    await this.#page.evaluate(([name, detail]) => window.phone.emit(name, detail), [
      event,
      data,
    ] as const);
  }

  /** Android's back button: its plugin tells the listeners, and then the document. */
  async goBack(): Promise<void> {
    await this.emit('App.backButton', { canGoBack: true });
    await this.#page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
  }

  answer(name: string, options: Options): unknown {
    const answer = this.#answers[name];
    return typeof answer === 'function'
      ? (answer as (options: Options) => unknown)(options)
      : answer;
  }

  #usual(): Answers {
    return {
      'App.getInfo': { id: 'com.carrowmede.app', name: 'Carrowmede', version: '1.0.0', build: '1' },
      'App.minimizeApp': () => void (this.minimized = true),
      'Badge.get': () => ({ count: this.badge }),
      'Badge.set': ({ count }: Options) => void (this.badge = Number(count)),
      'Browser.close': () => void (this.closed += 1),
      'Browser.open': ({ url }: Options) => void this.opened.push(String(url)),
      'Device.getId': { identifier: 'walk-phone' },
      'Device.getInfo': { model: 'Walk', operatingSystem: 'unknown', osVersion: '1' },
      'FileOpener.open': ({ filePath }: Options) => void this.opened.push(String(filePath)),
      'Keyboard.getResizeMode': { mode: 'native' },
      'Network.getStatus': { connected: true, connectionType: 'wifi' },
      'PushNotifications.checkPermissions': { receive: 'granted' },
      'PushNotifications.requestPermissions': { receive: 'granted' },
      'PushNotifications.register': () => {
        const told = this.emit('PushNotifications.registration', { value: 'walk-push-token' });
        // A page that is being left doesn't hear it; the next one asks anew.
        told.catch(() => undefined);
      },
      ...this.#stores(),
    };
  }

  #stores(): Answers {
    const { preferences, keychain, files } = this;
    const text = (value: string | number | undefined) => String(value);
    return {
      'Preferences.get': ({ key }: Options) => ({ value: preferences.get(text(key)) ?? null }),
      'Preferences.set': ({ key, value }: Options) => void preferences.set(text(key), text(value)),
      'Preferences.remove': ({ key }: Options) => void preferences.delete(text(key)),
      'Preferences.keys': () => ({ keys: [...preferences.keys()] }),
      'SecureStorage.internalGetItem': ({ prefixedKey }: Options) => ({
        data: keychain.get(text(prefixedKey)) ?? null,
      }),
      'SecureStorage.internalSetItem': ({ prefixedKey, data }: Options) =>
        void keychain.set(text(prefixedKey), text(data)),
      'SecureStorage.internalRemoveItem': ({ prefixedKey }: Options) => ({
        success: keychain.delete(text(prefixedKey)),
      }),
      'NativeBiometric.isAvailable': { isAvailable: true, strongBiometryIsAvailable: true },
      'NativeBiometric.setData': ({ key, value }: Options) =>
        void keychain.set(text(key), text(value)),
      'NativeBiometric.isDataSaved': ({ key }: Options) => ({ isSaved: keychain.has(text(key)) }),
      'NativeBiometric.getSecureData': ({ key }: Options) => ({ value: keychain.get(text(key)) }),
      'NativeBiometric.deleteData': ({ key }: Options) => void keychain.delete(text(key)),
      'Filesystem.writeFile': ({ path, data }: Options) => {
        files.set(text(path), text(data));
        return { uri: `file:///${text(path)}` };
      },
      'Filesystem.appendFile': ({ path, data }: Options) =>
        void files.set(text(path), (files.get(text(path)) ?? '') + text(data)),
      'Filesystem.rmdir': ({ path }: Options) => {
        for (const name of files.keys()) if (name.startsWith(`${path}/`)) files.delete(name);
      },
      'Filesystem.getUri': ({ path }: Options) => ({ uri: `file:///${text(path)}` }),
      'Filesystem.readFile': ({ path }: Options) => ({ data: files.get(text(path)) }),
    };
  }
}

declare global {
  interface Window {
    phone: { emit: (event: string, data: unknown) => void };
    callPhone: (name: string, options: unknown) => Promise<unknown>;
  }
}

/** Makes the app believe that it runs on a phone. Call it before the first page is opened. */
export async function playPhone(
  page: Page,
  { platform, answers = {} }: { platform: 'ios' | 'android'; answers?: Answers },
): Promise<Phone> {
  const phone = new Phone(page, answers);
  await page.exposeFunction('callPhone', (name: string, options: Options | undefined) =>
    phone.answer(name, options ?? {}),
  );
  await page.addInitScript(installBridge, { platform, plugins });
  return phone;
}

type Listener = (data: unknown) => void;

/** Runs in the page: the native side of Capacitor's bridge, which its own code looks for at the start. */
function installBridge(given: { platform: string; plugins: Readonly<Record<string, string>> }) {
  const listeners = new Map<string, Map<string, Listener>>();
  const held = new Map<string, unknown[]>();
  let lastId = 0;
  const of = (event: string) => {
    const known = listeners.get(event) ?? new Map<string, Listener>();
    listeners.set(event, known);
    return known;
  };
  const header = (name: string, methods: string) => ({
    name,
    methods: [
      ...methods.split(' ').map((method) => ({ name: method, rtype: 'promise' })),
      { name: 'addListener', rtype: 'callback' },
      { name: 'removeListener', rtype: 'callback' },
    ],
  });
  const postMessage = () => undefined;
  Object.assign(
    window,
    given.platform === 'ios'
      ? { webkit: { messageHandlers: { bridge: { postMessage } } } }
      : { androidBridge: { postMessage } },
  );
  Object.assign(window, {
    phone: {
      emit(event: string, data: unknown) {
        const known = of(event);
        // As on a phone, what nobody has listened to yet is told to the first who does.
        if (known.size === 0) held.set(event, [...(held.get(event) ?? []), data]);
        for (const listener of known.values()) listener(data);
      },
    },
    Capacitor: {
      PluginHeaders: Object.entries(given.plugins).map(([name, methods]) => header(name, methods)),
      nativePromise: (plugin: string, method: string, options: unknown) =>
        window.callPhone(`${plugin}.${method}`, options).catch((error: unknown) => {
          throw Object.assign(error as Error, { code: (error as Error).message });
        }),
      nativeCallback(
        plugin: string,
        method: string,
        options: { eventName: string; callbackId: string },
        listener: Listener,
      ) {
        const event = `${plugin}.${options.eventName}`;
        if (method === 'removeListener') {
          of(event).delete(options.callbackId);
          return Promise.resolve(options.callbackId);
        }
        const id = String(++lastId);
        of(event).set(id, listener);
        for (const data of held.get(event) ?? []) listener(data);
        held.delete(event);
        return Promise.resolve(id);
      },
    },
  });
}
