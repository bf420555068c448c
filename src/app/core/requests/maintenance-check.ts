import { inject, Service } from '@angular/core';
import { GlobalService } from '../global.service';
import { waitAtMost } from '../idle';
import { ConfigurationService } from '../settings/configuration.service';

/** Milliseconds for which a failed call waits to learn why. */
const PATIENCE = 5000;

/** The two calls without which no screen can do anything. */
const VITAL = /\/organizations\/[^/?]+(\/configurations\b.*)?$/;

/** Tells a platform that is down from one service of it that fails alone. */
@Service()
export class MaintenanceCheck {
  private readonly configuration = inject(ConfigurationService);
  private readonly global = inject(GlobalService);
  private question: Promise<unknown> | undefined;
  /** Counts the answers that tell of a platform that is down. */
  outage = 0;

  /** A call was answered with 503. Ends when it is clear what that means. */
  async judge(address: string): Promise<void> {
    if (VITAL.test(address)) {
      this.outage++;
      this.global.appMaintenanceInprogress = true;
    } else if (!this.global.appMaintenanceInprogress) {
      // Its own failure comes here again, by the address above.
      this.question ??= this.configuration
        .fetchConfiguration()
        .finally(() => (this.question = undefined));
      await waitAtMost(PATIENCE, this.question);
    }
  }

  /** A call was answered. One that was sent before the platform went down says nothing of its being back. */
  end(outage: number): void {
    if (outage === this.outage) this.global.appMaintenanceInprogress = false;
  }
}
