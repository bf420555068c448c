import { Service } from '@angular/core';
import { isNativeApp } from './device-platform';

const plugin = () => import('@capgo/capacitor-native-biometric');

/**
 * An Android phone gives up at the first finger that it doesn't know. After some more it locks itself, with the same
 * code but other words, and would refuse at once however often it is asked.
 */
const UNKNOWN_FINGER = 'Too many failed attempts';

/** The phone's keychain behind its fingerprint or face check; a browser has none. */
@Service()
export class BiometricKeychain {
  async isAvailable(): Promise<boolean> {
    if (!isNativeApp) return false;
    const { NativeBiometric } = await plugin();
    const state = await NativeBiometric.isAvailable().catch(() => undefined);
    // A simple face check unlocks some Android phones, but no keychain.
    return state?.strongBiometryIsAvailable ?? false;
  }

  async has(key: string): Promise<boolean> {
    if (!isNativeApp) return false;
    const { NativeBiometric } = await plugin();
    const entry = await NativeBiometric.isDataSaved({ key }).catch(() => undefined);
    return entry?.isSaved ?? false;
  }

  async save(key: string, value: string): Promise<void> {
    const { AccessControl, NativeBiometric } = await plugin();
    const accessControl = AccessControl.BIOMETRY_CURRENT_SET;
    await NativeBiometric.setData({ key, value, accessControl });
  }

  /** Asks for the fingerprint or face; none when it is refused or cancelled. */
  async read(key: string, reason: string): Promise<string | undefined> {
    const { NativeBiometric } = await plugin();
    try {
      // iOS shows the reason, Android the description.
      return (await NativeBiometric.getSecureData({ key, reason, description: reason })).value;
    } catch (error) {
      if ((error as Error).message === UNKNOWN_FINGER) return this.read(key, reason);
      if (isLost(error)) await this.delete(key).catch(() => undefined);
      return undefined;
    }
  }

  async delete(key: string): Promise<void> {
    if (!isNativeApp) return;
    const { NativeBiometric } = await plugin();
    await NativeBiometric.deleteData({ key });
  }
}

/**
 * Nobody can read the entry any more: the phone's fingerprints or faces have changed since. Once it is gone, the next
 * sign-in offers to save a new one. The code "0" alone says nothing: an Android phone gives it for a wet finger, too.
 */
function isLost(error: unknown): boolean {
  const { code, message = '' } = error as { code?: string; message?: string };
  return code === '21' || message.startsWith('Failed to decrypt');
}
