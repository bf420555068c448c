import { Service } from '@angular/core';
import type { DeviceInfo } from '@capacitor/device';
import { isNativeApp } from './device-platform';

const plugin = () => import('@capacitor/device');

/** Under this name the plugin, too, keeps the id of a browser. */
const BROWSER_ID = '_capuid';

/** Identity and model of the device. */
@Service()
export class DeviceIdentity {
  /** The id was made in this run: until something is saved under it, there is nothing to ask for. */
  isNew = false;

  async getId(): Promise<string> {
    // Browsers make ids for secure pages only, which all but a developer's are.
    if (!isNativeApp && 'randomUUID' in crypto) return this.browserId();
    const { Device } = await plugin();
    return (await Device.getId()).identifier;
  }

  async getInfo(): Promise<DeviceInfo> {
    const { Device } = await plugin();
    return Device.getInfo();
  }

  /** The first screen waits for it: the plugin would have to be fetched. */
  private browserId(): string {
    const known = localStorage.getItem(BROWSER_ID);
    if (known) return known;
    const id = crypto.randomUUID();
    localStorage.setItem(BROWSER_ID, id);
    this.isNew = true;
    return id;
  }
}
