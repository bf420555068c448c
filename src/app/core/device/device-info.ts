import { Service } from '@angular/core';
import type { DeviceInfo } from '@capacitor/device';

/** Identity and model of the device. */
@Service()
export class DeviceIdentity {
  private id: Promise<string> | undefined;

  getId(): Promise<string> {
    return (this.id ??= import('@capacitor/device').then(
      async ({ Device }) => (await Device.getId()).identifier,
    ));
  }

  async getInfo(): Promise<DeviceInfo> {
    const { Device } = await import('@capacitor/device');
    return Device.getInfo();
  }
}
