import { inject, Service, signal } from '@angular/core';
import type { AgencyConfiguration, UserInfo } from '../session/session-records';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKeys } from '../storage/storage-keys';
import { MobilePermission } from './mobile-permission';

/**
 * Tells whether a feature is switched on, and which profile parts and fields exist or are required.
 * Templates and forms follow every answer: a record that arrives late changes them.
 */
@Service()
export class PermissionsService {
  private readonly storage = inject(LocalStorageService);

  private readonly mobilePermissions = signal<readonly string[]>([]);
  private readonly userInfo = signal<UserInfo | undefined>(undefined);

  setPermissions(permissions: readonly string[]): void {
    this.mobilePermissions.set(permissions);
  }

  hasPermission(key: string): boolean {
    const fetched = this.mobilePermissions();
    const list = fetched.length ? fetched : this.storedUser()?.mobilePermissions;
    return list?.includes(key) ?? false;
  }

  /** Its switch stands among the steps of Quick Apply. */
  hasAutoSubmit(): boolean {
    return [
      MobilePermission.AUTO_SUBMIT_PERMISSION,
      MobilePermission.DISPLAY_UPDATED_SCREENS,
    ].every((key) => this.hasPermission(key));
  }

  hasAgencyPermission(key: string): boolean {
    const agency = this.storage.followRecord<AgencyConfiguration>(StorageKeys.AGENCY_CONFIGURATION);
    return agency?.mobilePermissions?.includes(key) ?? false;
  }

  /** Lets another record decide the profile checks for a while; none brings the stored one back. */
  setUserInfo(user?: UserInfo): void {
    this.userInfo.set(user);
  }

  getUserinfo(): UserInfo | undefined {
    return this.userInfo() ?? this.storedUser();
  }

  getProfileSection(): Readonly<Record<string, boolean>> | undefined {
    return this.getUserinfo()?.permissionSection;
  }

  hasOrganizationSectionPermission(section: string): boolean {
    return Boolean(this.getProfileSection()?.[section]);
  }

  getUserPermission(section: string): readonly string[] | undefined {
    return this.getUserinfo()?.permissions?.[section];
  }

  hasOrganizationProfilePermission(section: string, fieldKey: string): boolean {
    return this.getUserPermission(section)?.includes(fieldKey) ?? false;
  }

  private storedUser(): UserInfo | undefined {
    return this.storage.followRecord<UserInfo>(StorageKeys.USER_INFO);
  }
}
