import { Service } from '@angular/core';
import type { DeviceInfo } from '@capacitor/device';

const plugin = () => import('@capacitor/device');

/** Identity and model of the device. */
@Service()
export class DeviceIdentity {
  async getId(): Promise<string> {
    const { Device } = await plugin();
    return (await Device.getId()).identifier;
  }

  async getInfo(): Promise<DeviceInfo> {
    const { Device } = await plugin();
    return Device.getInfo();
  }
}
