import { HttpClient, HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { firstValueFrom, Observable } from 'rxjs';
import { NetworkStatus } from '../device/network-status';
import { OverlayService } from '../feedback/overlay.service';
import { ApiPaths } from '../requests/api-paths';
import { isRefusal } from '../requests/failures';
import { HttpParamKey, quietOffline } from '../requests/http-params';
import { environment } from '../settings/environment';
import { PlatformInfo } from '../settings/platform-info';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKeys } from '../storage/storage-keys';
import { Drafts } from './drafts';
import type {
  DevicePreferenceLink,
  FcmRegistrationUpdate,
  SignInRequest,
  TokenRefreshRequest,
  TokenResponse,
} from './session-records';
import { SessionStore } from './session-store';

/** What ends the pushes of one person to this device. */
interface SignOut {
  readonly address: string;
  readonly token: string;
}

/** Gets and renews tokens, ties the device's push token to the candidate, and signs out. */
@Service()
export class AuthService {
  private readonly drafts = inject(Drafts);
  private readonly http = inject(HttpClient);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);
  private readonly platform = inject(PlatformInfo);
  private readonly paths = inject(ApiPaths);
  private readonly network = inject(NetworkStatus);
  private readonly overlays = inject(OverlayService);

  signIn(username: string, password: string): Observable<TokenResponse | null> {
    return this.requestToken({
      username,
      password: password.trim(),
      organizationCode: this.organizationCode,
      grant_type: 'password',
    });
  }

  refreshAccessToken(): Observable<TokenResponse | null> {
    return this.requestToken(
      {
        grant_type: 'refresh_token',
        organizationCode: this.organizationCode,
        refresh_token: this.session.getRefreshToken() ?? '',
        tokenVerifier: this.storage.getItem(StorageKeys.TOKEN_VERIFIER) ?? '',
      },
      new HttpParams().set(HttpParamKey.IGNORE_TOKEN, true),
    );
  }

  /** Nobody waits for it. A link that fails is made at the next start; a sign-out is told again. */
  async linkUnlinkFcmId(deleteRegistration = false): Promise<void> {
    if (this.paths.candidateId === undefined) return;
    const address = this.paths.candidate(environment.baseConst, 'fcm-registration', 'update');
    if (!deleteRegistration) {
      // The former person's sign-out would undo this link.
      await this.tellSignOut();
      await this.updateRegistration(address, false).catch(() => undefined);
      return;
    }
    // Address and token are taken now: a moment later they are gone.
    const signOut: SignOut = { address, token: this.session.getAccessToken() ?? '' };
    // A browser gets no pushes that somebody else could read.
    if (this.pushToken) this.storage.setRecord(StorageKeys.UNTOLD_SIGN_OUT, signOut);
    await this.tellSignOut(signOut);
  }

  /** Ends the pushes to the person who has left. The platform may not have heard of it without a network. */
  async tellSignOut(signOut = this.untoldSignOut): Promise<void> {
    if (!signOut || !this.network.connected()) return;
    try {
      await this.updateRegistration(signOut.address, true, {
        Authorization: `Bearer ${signOut.token}`,
      });
    } catch (error) {
      if (!isRefusal(error)) return;
      // The token has expired meanwhile: then the device itself says whose it is now.
      const isTold = await this.linkFcmAndDeviceId().then(
        () => true,
        () => false,
      );
      if (!isTold) return;
    }
    this.storage.removeItem(StorageKeys.UNTOLD_SIGN_OUT);
  }

  private async updateRegistration(
    address: string,
    deleteRegistration: boolean,
    headers: Record<string, string> = {},
  ): Promise<void> {
    const deviceId = await this.platform.getDeviceId();
    const body: FcmRegistrationUpdate = {
      deviceId,
      fcmRegistrationId: this.pushToken,
      deleteRegistration,
    };
    // Nobody reads the answer: it may be any text.
    await firstValueFrom(
      this.http.post(address, body, { ...quietOffline, headers, responseType: 'text' }),
    );
  }

  /** Tells the organization which device, and which candidate, a push token belongs to. */
  async linkFcmAndDeviceId(): Promise<unknown> {
    const link: DevicePreferenceLink = {
      deviceId: await this.platform.getDeviceId(),
      fcmRegistrationId: this.pushToken,
      candidateId: this.paths.candidateId,
    };
    const address = this.paths.organization(environment.baseConst_v5, 'preferences');
    return firstValueFrom(
      this.http.patch(address, link, { ...quietOffline, responseType: 'text' }),
    );
  }

  /** The person leaves, and nothing that was entered waits for them. */
  logOut(): void {
    this.drafts.dropAll();
    void this.endSession();
  }

  /**
   * For who didn't want to leave: what was entered and not saved is there after the next sign-in. Completes when the
   * open sheets are gone.
   */
  endSession(): Promise<unknown> {
    void this.linkUnlinkFcmId(true);
    this.session.removeTokenDetailsFromStorage();
    return this.overlays.closeAllOpenModals();
  }

  private requestToken(
    request: SignInRequest | TokenRefreshRequest,
    params?: HttpParams,
  ): Observable<TokenResponse | null> {
    return this.http.post<TokenResponse | null>(
      environment.apiOauthUrl,
      new URLSearchParams({ ...request }).toString(),
      {
        headers: {
          'Content-Type': 'application/x-www-form-urlencoded; charset=utf-8',
          Authorization: `Basic ${environment.authkey}`,
        },
        params,
      },
    );
  }

  private get untoldSignOut(): SignOut | undefined {
    return this.storage.getRecord<SignOut>(StorageKeys.UNTOLD_SIGN_OUT);
  }

  private get organizationCode(): string {
    return this.session.getOrganizationInfo().code ?? '';
  }

  private get pushToken(): string | null {
    return this.storage.getItem(StorageKeys.FCM_REGISTRATION_ID) ?? null;
  }
}
