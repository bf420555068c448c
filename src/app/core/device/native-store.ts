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

/**
 * The texts that outlive a launch. A phone may clear its web view's storage, so there they lie in the
 * phone's own stores and are read into memory before the app starts: readers need no waiting.
 */
@Service()
export class NativeStore {
  private values: Map<string, string> | undefined;
  private writes = Promise.resolve();

  async load(): Promise<void> {
    if (!isNativeApp) return;
    const { Preferences } = await preferences();
    const { keys } = await Preferences.keys();
    const plain = keys.map(async (key) => [key, (await Preferences.get({ key })).value] as const);
    const secrets = [...SECRETS].map(async (key) => [key, await readSecret(key)] as const);
    const entries = await Promise.all([...plain, ...secrets]);
    this.values = new Map(entries.filter((entry): entry is [string, string] => entry[1] !== null));
  }

  get(key: string): string | undefined {
    return (this.values ? this.values.get(key) : localStorage.getItem(key)) ?? undefined;
  }

  keys(): string[] {
    return this.values ? [...this.values.keys()] : Object.keys(localStorage);
  }

  set(key: string, value: string): void {
    if (!this.values) {
      localStorage.setItem(key, value);
      return;
    }
    this.values.set(key, value);
    this.write(() => writeNative(key, value));
  }

  remove(key: string): void {
    if (!this.values) {
      localStorage.removeItem(key);
      return;
    }
    this.values.delete(key);
    this.write(() => removeNative(key));
  }

  /** One after the other, so that the last value of a key is the one that stays. */
  private write(step: () => Promise<unknown>): void {
    this.writes = this.writes.then(step).then(
      () => undefined,
      (error: unknown) => console.warn('The device store refused a value.', error),
    );
  }
}

async function readSecret(key: string): Promise<string | null> {
  const { SecureStorage } = await secureStorage();
  return SecureStorage.getItem(key).catch(() => null);
}

async function writeSecret(key: string, value: string): Promise<void> {
  const { KeychainAccess, SecureStorage } = await secureStorage();
  // New tokens may arrive just after the person has locked the phone, and the old ones are used up.
  await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly);
  await SecureStorage.setItem(key, value);
}

async function writeNative(key: string, value: string): Promise<void> {
  if (SECRETS.has(key)) {
    await writeSecret(key, value);
  } else {
    const { Preferences } = await preferences();
    await Preferences.set({ key, value });
  }
}

async function removeNative(key: string): Promise<void> {
  if (SECRETS.has(key)) {
    const { SecureStorage } = await secureStorage();
    await SecureStorage.removeItem(key);
  } else {
    const { Preferences } = await preferences();
    await Preferences.remove({ key });
  }
}
