import { Service } from '@angular/core';
import type { DeviceInfo } from '@capacitor/device';

/** Identity and model of the device. */
@Service()
export class DeviceIdentity {
  async getId(): Promise<string> {
    const { Device } = await import('@capacitor/device');
    return (await Device.getId()).identifier;
  }

  async getInfo(): Promise<DeviceInfo> {
    const { Device } = await import('@capacitor/device');
    return Device.getInfo();
  }
}
