import { effect, inject, untracked } from '@angular/core';
import { NetworkStatus } from '../device/network-status';
import { GlobalService } from '../global.service';

/** When a maintenance ends, or the network is back, what has failed meanwhile can be had again. */
export function whenPlatformIsBack(work: () => void): void {
  const global = inject(GlobalService);
  const network = inject(NetworkStatus);
  let wasAway = false;
  effect(() => {
    const isAway = global.appMaintenanceInprogress || !network.connected();
    if (wasAway && !isAway) untracked(work);
    wasAway = isAway;
  });
}
