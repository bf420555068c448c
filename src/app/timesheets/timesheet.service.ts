import { Service, inject } from '@angular/core';
import { MobilePermission } from '@app/core/settings/mobile-permission';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { SessionStore } from '@app/core/session/session-store';

/** What the app asks the platform about timecards. */
@Service()
export class TimesheetService {
  private readonly permissions = inject(PermissionsService);
  private readonly session = inject(SessionStore);

  /** The agency takes timecards through the app, for contracts or for per-diem shifts. */
  checkTimeSheetPermissions(): boolean {
    const has = (key: MobilePermission) => this.permissions.hasAgencyPermission(key);
    return (
      has(MobilePermission.TIMESHEETS_ENABLE_UPLOAD) ||
      has(MobilePermission.TIMESHEETS_ENABLE_MANUAL_ENTRY) ||
      (this.session.isPRNEnabled() && has(MobilePermission.PRN_TIMESHEETS_ENABLE_MANUAL_ENTRY))
    );
  }
}
