import { inject, Service, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { PermissionsService } from '../settings/permissions.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKeys } from '../storage/storage-keys';
import type {
  AgencyConfiguration,
  OrganizationInfo,
  TokenResponse,
  UserInfo,
} from './session-records';

const DEFAULT_CONFIGURATION: AgencyConfiguration = {
  defaultJobListingScreenView: 'HIGHEST_PAYING',
  secondaryJobListingScreenView: 'HIGHEST_PAYING',
};

/** Who is signed in, and for which organization: read and written at once, without any request. */
@Service()
export class SessionStore {
  private readonly storage = inject(LocalStorageService);
  private readonly permissions = inject(PermissionsService);

  private readonly departures = signal(0);
  private tokensEnded = 0;

  /** How many people have left since the start. `session-bound.ts` tells what ends with them. */
  readonly endedSessions = this.departures.asReadonly();
  /** A candidate has signed out, or was signed out; nothing of that person is stored any more. */
  readonly ended = new Subject<void>();

  /** Grows with every token that is given up, so that late replies to it can be told apart. */
  get sessionNumber(): number {
    return this.tokensEnded;
  }

  getAccessToken(): string | undefined {
    return this.storage.getItem(StorageKeys.ACCESS_TOKEN) || undefined;
  }

  hasAccessToken(): string | undefined {
    return this.getAccessToken();
  }

  getRefreshToken(): string | undefined {
    return this.storage.getItem(StorageKeys.REFRESH_TOKEN) || undefined;
  }

  isUserLoggedIn(): boolean {
    return this.getAccessToken() !== undefined;
  }

  /** A renewal may leave out what stays as it was. */
  storeTokenDetails({ access_token, refresh_token, tokenVerifier }: TokenResponse): void {
    if (refresh_token) this.storage.setItem(StorageKeys.REFRESH_TOKEN, refresh_token);
    this.storage.setItem(StorageKeys.ACCESS_TOKEN, access_token);
    if (tokenVerifier) this.storage.setItem(StorageKeys.TOKEN_VERIFIER, tokenVerifier);
  }

  removeTokenDetailsFromStorage(): void {
    const wasSignedIn = this.getUserInfo().candidateId !== undefined;
    this.storage.removeItem(StorageKeys.REFRESH_TOKEN);
    this.storage.removeItem(StorageKeys.ACCESS_TOKEN);
    if (wasSignedIn) {
      this.storage.forgetPerson();
      this.endSession();
    } else {
      this.storage.removeItem(StorageKeys.USER_INFO);
      // After a sign-in that came to nothing, what the visitor picked waits for the next try.
      this.tokensEnded++;
    }
  }

  /** The person's record is gone from the store: this tab has removed it, or another one. */
  endSession(): void {
    this.tokensEnded++;
    this.permissions.setPermissions([]);
    this.permissions.setUserInfo();
    this.departures.update((number) => number + 1);
    this.ended.next();
  }

  /**
   * A token without its user record is what an interrupted sign-in leaves, or an app that was removed from
   * an iPhone; a record without its token an interrupted sign-out, or a backup from another phone. Nobody is
   * signed in.
   */
  dropUnfinishedSignIn(): void {
    const isKnown = this.getUserInfo().candidateId !== undefined;
    if (this.isUserLoggedIn() !== isKnown) this.removeTokenDetailsFromStorage();
  }

  /** A record that has just been fetched: it also tells the features. */
  setUserInfo(user?: UserInfo): void {
    this.permissions.setPermissions(user?.mobilePermissions ?? []);
    this.storage.setItem(StorageKeys.USER_INFO, user ? JSON.stringify(user) : '');
  }

  /** What the person has changed in it. */
  changeUserInfo(changes: Partial<UserInfo>): void {
    this.storage.setRecord(StorageKeys.USER_INFO, { ...this.getUserInfo(), ...changes });
  }

  getUserInfo(): Partial<UserInfo> {
    return this.storage.getRecord<UserInfo>(StorageKeys.USER_INFO) ?? {};
  }

  getOrganizationInfo(): Partial<OrganizationInfo> {
    return this.storage.getRecord<OrganizationInfo>(StorageKeys.KEY_ORG) ?? {};
  }

  getAgencyConfig(): AgencyConfiguration {
    return (
      this.storage.getRecord<AgencyConfiguration>(StorageKeys.AGENCY_CONFIGURATION) ??
      DEFAULT_CONFIGURATION
    );
  }

  isPRNEnabled(): boolean {
    return this.permissions.hasAgencyPermission('ENABLE_PRN_SCREENS');
  }

  hasMyAlertPermission(): boolean {
    return (
      this.isUserLoggedIn() &&
      this.permissions.hasAgencyPermission('PUSH_NOTIFICATIONS_MY_ALERTS_SCREEN_BLUN_KTP')
    );
  }
}
