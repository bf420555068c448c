import { inject, Service } from '@angular/core';
import { Router } from '@angular/router';
import { BiometricKeychain } from '../device/biometric-keychain';
import { FeedbackService } from '../feedback/feedback.service';
import { AuthService } from './auth.service';
import { BiometricConsts } from './biometric-consts';

/** What the keychain keeps, as JSON text. */
interface KeychainCredentials {
  readonly user: string;
  readonly credentials: string;
}

const header = 'Face or Fingerprint ID Login';

/** Offers, shows and ends the sign-in by fingerprint or face. */
@Service()
export class BiometricService {
  private readonly keychain = inject(BiometricKeychain);
  private readonly feedback = inject(FeedbackService);
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);

  /** `reset`: the password has changed, so what the keychain holds is worthless. */
  async confirmBiometricPermission(
    user: string,
    password: string,
    { reset = false } = {},
  ): Promise<void> {
    if (reset) {
      const deleted = await this.keychain.delete(BiometricConsts.AUTH_KEYCHAIN).then(
        () => true,
        () => false,
      );
      if (!deleted) return;
    }
    if (!(await this.keychain.isAvailable())) return;
    if (await this.hasCredentials()) return;
    await this.presentBiometricConfirm(user, password);
  }

  hasCredentials(): Promise<boolean> {
    return this.keychain.has(BiometricConsts.AUTH_KEYCHAIN);
  }

  /** The stored credentials, after the phone has checked the person; none when anything is missing. */
  async readCredentials(
    reason: string = BiometricConsts.AUTH_PROMPT_MESSAGE,
  ): Promise<KeychainCredentials | undefined> {
    if (!(await this.hasCredentials())) return undefined;
    const text = await this.keychain.read(BiometricConsts.AUTH_KEYCHAIN, reason);
    try {
      const entry = JSON.parse(text ?? '') as Partial<KeychainCredentials>;
      if (!entry.user || !entry.credentials) return undefined;
      return { user: entry.user, credentials: entry.credentials };
    } catch {
      return undefined;
    }
  }

  /** The account has another name to sign in with. Only the person can open the entry that holds the one before. */
  async followUserName(before: string, userName: string): Promise<void> {
    if (!(await this.hasCredentials())) return;
    const known = await this.readCredentials(BiometricConsts.RENAME_PROMPT_MESSAGE);
    // Somebody else may sign in with a finger on this phone.
    if (known && known.user.toLowerCase() !== before.toLowerCase()) return;
    await this.forgetCredentials();
    if (known) await this.keepCredentials({ ...known, user: userName });
  }

  private async keepCredentials(entry: KeychainCredentials): Promise<void> {
    await this.keychain
      .save(BiometricConsts.AUTH_KEYCHAIN, JSON.stringify(entry))
      .catch(() => undefined);
  }

  /** The platform doesn't take them any more: sent again and again they would lock the account. */
  async forgetCredentials(): Promise<void> {
    await this.keychain.delete(BiometricConsts.AUTH_KEYCHAIN).catch(() => undefined);
  }

  /** The side menu's entry: tells the state and offers what can be done about it. */
  async biometricPreferences(): Promise<void> {
    if (!(await this.keychain.isAvailable())) return this.noFeatureSupported();
    if (await this.hasCredentials()) return this.disableBiometric();
    return this.enableBiometric();
  }

  private async presentBiometricConfirm(user: string, credentials: string): Promise<void> {
    const save = () => void this.keepCredentials({ user, credentials });
    await this.feedback.tell({
      header: BiometricConsts.CONFIRMATION_HEADER,
      message: BiometricConsts.CONFIRMATION_MESSAGE,
      buttons: ['Not Now', { text: 'Yes', handler: save }],
    });
  }

  private async noFeatureSupported(): Promise<void> {
    await this.feedback.presentAlert({
      header,
      message: 'Face or Fingerprint login has not been enabled for this device.',
      buttons: ['OK'],
    });
  }

  private async disableBiometric(): Promise<void> {
    const forget = () => void this.forgetCredentials();
    await this.feedback.presentAlert({
      header,
      message: 'Face or Fingerprint ID Login is already enabled for this device.',
      buttons: [{ text: 'Disable', handler: forget }, 'OK'],
    });
  }

  private async enableBiometric(): Promise<void> {
    const signInAgain = () => {
      void this.auth.endSession();
      void this.router.navigate(['/login'], { queryParams: { goto: 'home' } });
    };
    await this.feedback.presentAlert({
      header,
      message: 'A recent update requires you to re-login to enable this feature.',
      buttons: ['Cancel', { text: 'Ok', handler: signInAgain }],
    });
  }
}
