import { Service } from '@angular/core';
import { StorageKeys } from '../storage/storage-keys';
import { isIos, isNativeApp } from './device-platform';

const preferences = () => import('@capacitor/preferences');
const secureStorage = () => import('@aparajita/capacitor-secure-storage');

/** Kept in the phone's keychain, never among the plain values. */
const SECRETS = new Set<string>([
  StorageKeys.ACCESS_TOKEN,
  StorageKeys.REFRESH_TOKEN,
  StorageKeys.TOKEN_VERIFIER,
  StorageKeys.UNTOLD_SIGN_OUT,
]);

/** Milliseconds after which a phone that has refused is asked again. */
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

  /** The phone kept its keychain closed: nobody knows who is signed in. */
  isLocked = false;

  async load(): Promise<void> {
    if (!isNativeApp) return;
    const phone = new PhoneStores(await preferences(), await secureStorage());
    this.phone = phone;
    const [plain, secrets] = await Promise.all([
      phone.readPlain(),
      // Taken for "none", a refusal would sign the person out.
      insist(() => phone.readSecrets()).catch(() => undefined),
    ]);
    this.isLocked = secrets === undefined;
    this.values = new Map([...plain, ...(secrets ?? [])]);
  }

  /** A new start would learn what this one could not. */
  async isOpen(): Promise<boolean> {
    const secrets = await this.phone?.readSecrets().catch(() => undefined);
    return secrets !== undefined;
  }

  /** A value that the phone can never read again would stop each later start, too. */
  removeSecrets(): void {
    for (const key of SECRETS) this.remove(key);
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
      try {
        localStorage.setItem(key, value);
      } catch (error) {
        tellRefusal(error); // It is full.
      }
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
   * visitor then. Only the writes of one key wait for each other, so that the last value is the one that stays;
   * of those that wait, it is the only one to be written.
   */
  private write(key: string, step: () => Promise<void>): void {
    const former = this.writes.get(key);
    const isLast = () => this.writes.get(key) === written;
    const written: Promise<void> = (
      former ? former.then(() => (isLast() ? insist(step) : undefined)) : insist(step)
    )
      .catch(tellRefusal)
      .then(() => {
        if (isLast()) this.writes.delete(key);
      });
    this.writes.set(key, written);
  }
}

function tellRefusal(error: unknown): void {
  console.warn('The device store refused a value.', error);
}

/** A phone that is busy, or just waking up, may refuse at first. */
async function insist<Answer>(
  step: () => Promise<Answer>,
  [pause, ...later]: readonly number[] = PAUSES,
): Promise<Answer> {
  try {
    return await step();
  } catch (error) {
    if (pause === undefined) throw error;
    await new Promise((resolve) => setTimeout(resolve, pause));
    return insist(step, later);
  }
}

type Entry = readonly [key: string, value: string];

async function present(
  keys: readonly string[],
  read: (key: string) => Promise<string | null>,
): Promise<readonly Entry[]> {
  const entries = await Promise.all(keys.map(async (key) => [key, await read(key)] as const));
  return entries.filter((entry): entry is Entry => entry[1] !== null);
}

/** The phone's own two stores. Their plugins are at hand: fetching one takes a while on a busy phone. */
class PhoneStores {
  constructor(
    private readonly plain: Awaited<ReturnType<typeof preferences>>,
    private readonly secret: Awaited<ReturnType<typeof secureStorage>>,
  ) {}

  async readPlain(): Promise<readonly Entry[]> {
    const { Preferences } = this.plain;
    const { keys } = await Preferences.keys();
    return present(keys, async (key) => (await Preferences.get({ key })).value);
  }

  /** Fails while the phone doesn't give them out. */
  async readSecrets(): Promise<readonly Entry[]> {
    const { KeychainAccess, SecureStorage } = this.secret;
    // New tokens may arrive just after the person has locked the phone, and the old ones are used up.
    await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly);
    const secrets = await present([...SECRETS], (key) => SecureStorage.getItem(key));
    // An iPhone that was not unlocked since it was switched on says "none". Only a write fails there.
    if (isIos && secrets.length === 0) await SecureStorage.setItem('isOpen', 'true');
    return secrets;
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
