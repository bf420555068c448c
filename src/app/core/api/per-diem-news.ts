import { inject, Service } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { PlatformInfo } from '../settings/platform-info';
import { NotificationApi } from './notification-api';

/** Whether news of per-diem shifts come to this phone and by e-mail. */
@Service()
export class PerDiemNews {
  private readonly notifications = inject(NotificationApi);
  private readonly platform = inject(PlatformInfo);

  /** All other choices go back as they are; who has made none yet keeps the platform's own. */
  async switch(isOn: boolean): Promise<void> {
    const device = await this.platform.getDeviceId();
    const chosen = await firstValueFrom(this.notifications.getNotificationPreferences(device));
    if (!chosen || Object.keys(chosen).length === 0) return;
    const wanted = { ...chosen, perDiemUpdates: isOn, perDiemEmailUpdates: isOn };
    await firstValueFrom(this.notifications.saveNotificationPreferences(wanted, device));
  }
}
