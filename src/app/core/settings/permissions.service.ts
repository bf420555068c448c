import { Service, inject } from '@angular/core';
import { Validators, type AbstractControl } from '@angular/forms';
import { LocalStorageService } from '../storage/local-storage.service';
import type { AgencyConfiguration, UserInfo } from '../session/session-records';
import { StorageKeys } from '../storage/storage-keys';

/** What a profile form's template reads of a field beside its value. */
export interface FieldRule {
  visible?: boolean;
  isRequired?: boolean;
}

/** Tells whether a feature is switched on, and which profile parts and fields exist or are required. */
@Service()
export class PermissionsService {
  private readonly storage = inject(LocalStorageService);

  private mobilePermissions: readonly string[] = [];
  private userInfo: UserInfo | undefined;

  setPermissions(permissions: readonly string[]): void {
    this.mobilePermissions = permissions;
  }

  hasPermission(key: string): boolean {
    const list = this.mobilePermissions.length
      ? this.mobilePermissions
      : this.storedUser()?.mobilePermissions;
    return list?.includes(key) ?? false;
  }

  hasAgencyPermission(key: string): boolean {
    const agency = this.storage.getRecord<AgencyConfiguration>(StorageKeys.AGENCY_CONFIGURATION);
    return agency?.mobilePermissions?.includes(key) ?? false;
  }

  /** Lets another record decide the profile checks for a while; none brings the stored one back. */
  setUserInfo(user?: UserInfo): void {
    this.userInfo = user;
  }

  getUserinfo(): UserInfo | undefined {
    return this.userInfo ?? this.storedUser();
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

  setProfileFormPermissions<T extends AbstractControl>(
    control: T,
    field: { section: string; viewKey: string; requiredKey?: string; pattern?: RegExp },
  ): T & FieldRule {
    const required =
      field.requiredKey !== undefined &&
      this.hasOrganizationProfilePermission(field.section, field.requiredKey);
    control.setValidators([
      ...(required ? [Validators.required] : []),
      ...(field.pattern ? [Validators.pattern(field.pattern)] : []),
    ]);
    control.updateValueAndValidity();
    return Object.assign(control, {
      visible: this.hasOrganizationProfilePermission(field.section, field.viewKey),
      isRequired: required,
    });
  }

  private storedUser(): UserInfo | undefined {
    return this.storage.getRecord<UserInfo>(StorageKeys.USER_INFO);
  }
}
