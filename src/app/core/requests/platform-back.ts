import { effect, inject, untracked } from '@angular/core';
import { GlobalService } from '../global.service';

/** When the notice of a maintenance goes, what has failed under it can be had again. */
export function whenPlatformIsBack(work: () => void): void {
  const global = inject(GlobalService);
  let wasDown = false;
  effect(() => {
    const isDown = global.appMaintenanceInprogress;
    if (wasDown && !isDown) untracked(work);
    wasDown = isDown;
  });
}
