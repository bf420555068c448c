import { Service } from '@angular/core';
import { StorageKeys } from '../storage/storage-keys';
import { isNativeApp } from './device-platform';

const preferences = () => import('@capacitor/preferences');
const secureStorage = () => import('@aparajita/capacitor-secure-storage');

/** Kept in the phone's keychain, never among the plain values. */
const SECRETS = new Set<string>([
  StorageKeys.ACCESS_TOKEN,
  StorageKeys.REFRESH_TOKEN,
  StorageKeys.TOKEN_VERIFIER,
  StorageKeys.UNTOLD_SIGN_OUT,
]);

/** Milliseconds after which a keychain that can't be read is asked again. */
const PAUSES: readonly number[] = [100, 400, 1500];

/**
 * The texts that outlive a launch. A phone may clear its web view's storage, so there they lie in the
 * phone's own stores and are read into memory before the app starts: readers need no waiting.
 */
@Service()
export class NativeStore {
  /** None in a browser. */
  private phone: PhoneStores | undefined;
  private values = new Map<string, string>();
  /** The last write of each key that the phone has not answered yet. */
  private readonly writes = new Map<string, Promise<void>>();

  async load(): Promise<void> {
    if (!isNativeApp) return;
    this.phone = new PhoneStores(await preferences(), await secureStorage());
    const entries = await this.phone.read();
    this.values = new Map(entries.filter((entry): entry is [string, string] => entry[1] !== null));
  }

  get(key: string): string | undefined {
    return (this.phone ? this.values.get(key) : localStorage.getItem(key)) ?? undefined;
  }

  keys(): string[] {
    return this.phone ? [...this.values.keys()] : Object.keys(localStorage);
  }

  set(key: string, value: string): void {
    const { phone } = this;
    if (!phone) {
      localStorage.setItem(key, value);
      return;
    }
    this.values.set(key, value);
    this.write(key, () => phone.write(key, value));
  }

  remove(key: string): void {
    const { phone } = this;
    if (!phone) {
      localStorage.removeItem(key);
      return;
    }
    this.values.delete(key);
    this.write(key, () => phone.remove(key));
  }

  /** Removes what tells the next start that this one was cut short, once nothing else is under way. */
  removeLast(key: string): void {
    const others = Promise.all(this.writes.values()).then(() => undefined);
    if (this.phone) this.writes.set(key, others);
    this.remove(key);
  }

  /**
   * Goes to the phone at once: it may end the app in the next moment, and who has just signed in would be a
   * visitor then. Only the writes of one key wait for each other, so that the last value is the one that stays.
   */
  private write(key: string, step: () => Promise<void>): void {
    const former = this.writes.get(key);
    const written = (former ? former.then(step) : step())
      .catch((error: unknown) => console.warn('The device store refused a value.', error))
      .then(() => {
        if (this.writes.get(key) === written) this.writes.delete(key);
      });
    this.writes.set(key, written);
  }
}

/** The phone's own two stores. Their plugins are at hand: fetching one takes a while on a busy phone. */
class PhoneStores {
  constructor(
    private readonly plain: Awaited<ReturnType<typeof preferences>>,
    private readonly secret: Awaited<ReturnType<typeof secureStorage>>,
  ) {}

  async read(): Promise<(readonly [string, string | null])[]> {
    const { Preferences } = this.plain;
    const { KeychainAccess, SecureStorage } = this.secret;
    // New tokens may arrive just after the person has locked the phone, and the old ones are used up.
    await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly);
    const { keys } = await Preferences.keys();
    return Promise.all([
      ...keys.map(async (key) => [key, (await Preferences.get({ key })).value] as const),
      ...[...SECRETS].map(async (key) => [key, await this.readSecret(key)] as const),
    ]);
  }

  /**
   * None when there is none. On a phone that is just waking up, a keychain may refuse at first: taken for "none", that
   * would sign the person out.
   */
  private async readSecret(
    key: string,
    [pause, ...later]: readonly number[] = PAUSES,
  ): Promise<string | null> {
    try {
      return await this.secret.SecureStorage.getItem(key);
    } catch {
      if (pause === undefined) return null;
      await new Promise((resolve) => setTimeout(resolve, pause));
      return this.readSecret(key, later);
    }
  }

  write(key: string, value: string): Promise<void> {
    return SECRETS.has(key)
      ? this.secret.SecureStorage.setItem(key, value)
      : this.plain.Preferences.set({ key, value });
  }

  remove(key: string): Promise<void> {
    return SECRETS.has(key)
      ? this.secret.SecureStorage.removeItem(key)
      : this.plain.Preferences.remove({ key });
  }
}
