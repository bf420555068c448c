import { Service } from '@angular/core';
import { isNativeApp } from './device-platform';

const plugin = () => import('@capgo/capacitor-native-biometric');

/** The phone's keychain behind its fingerprint or face check; a browser has none. */
@Service()
export class BiometricKeychain {
  async isAvailable(): Promise<boolean> {
    if (!isNativeApp) return false;
    const { NativeBiometric } = await plugin();
    const state = await NativeBiometric.isAvailable().catch(() => undefined);
    return state?.isAvailable ?? false;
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
    const entry = await NativeBiometric.getSecureData({ key, reason }).catch(() => undefined);
    return entry?.value;
  }

  async delete(key: string): Promise<void> {
    if (!isNativeApp) return;
    const { NativeBiometric } = await plugin();
    await NativeBiometric.deleteData({ key });
  }
}
