import { HttpClient, HttpParams } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { Observable, firstValueFrom } from 'rxjs';
import { ApiPaths } from '../requests/api-paths';
import { environment } from '../settings/environment';
import { HttpParamKey } from '../requests/http-params';
import { LocalStorageService } from '../storage/local-storage.service';
import { OverlayService } from '../feedback/overlay.service';
import { PlatformInfo } from '../settings/platform-info';
import type { TokenResponse } from './session-records';
import { SessionStore } from './session-store';
import { StorageKeys } from '../storage/storage-keys';

/** Gets and renews tokens, ties the device's push token to the candidate, and signs out. */
@Service()
export class AuthService {
  private readonly http = inject(HttpClient);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);
  private readonly platform = inject(PlatformInfo);
  private readonly paths = inject(ApiPaths);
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

  /** Sent and forgotten: nobody waits for it and its failure changes nothing. */
  async linkUnlinkFcmId(deleteRegistration = false): Promise<void> {
    if (this.paths.candidateId === undefined) return;
    // Address and token are taken now: at a sign-out they are gone a moment later.
    const address = this.paths.candidate(environment.baseConst, 'fcm-registration', 'update');
    const headers = deleteRegistration
      ? { Authorization: `Bearer ${this.session.getAccessToken() ?? ''}` }
      : undefined;
    const deviceId = await this.platform.getDeviceId();
    const body = { deviceId, fcmRegistrationId: this.pushToken, deleteRegistration };
    this.http.post(address, body, { headers }).subscribe({ error: () => undefined });
  }

  /** Tells the organization which device, and which candidate, a push token belongs to. */
  async linkFcmAndDeviceId(): Promise<unknown> {
    const link = {
      deviceId: await this.platform.getDeviceId(),
      fcmRegistrationId: this.pushToken,
      candidateId: this.paths.candidateId,
    };
    const address = this.paths.organization(environment.baseConst_v5, 'preferences');
    return firstValueFrom(this.http.patch(address, link));
  }

  logOut(): void {
    void this.linkUnlinkFcmId(true);
    this.session.removeTokenDetailsFromStorage();
    void this.overlays.closeAllOpenModals();
  }

  private requestToken(
    fields: Record<string, string>,
    params?: HttpParams,
  ): Observable<TokenResponse | null> {
    return this.http.post<TokenResponse | null>(
      environment.apiOauthUrl,
      new URLSearchParams(fields).toString(),
      {
        headers: {
          'Content-Type': 'application/x-www-form-urlencoded; charset=utf-8',
          Authorization: `Basic ${environment.authkey}`,
        },
        ...(params ? { params } : {}),
      },
    );
  }

  private get organizationCode(): string {
    return this.session.getOrganizationInfo().code ?? '';
  }

  private get pushToken(): string | null {
    return this.storage.getItem(StorageKeys.FCM_REGISTRATION_ID) ?? null;
  }
}
