import { inject, Service } from '@angular/core';
import { Router } from '@angular/router';
import { GlobalService } from '@app/core/global.service';
import { WantedWork } from '@app/core/session/wanted-work';
import { WelcomeService } from '@app/core/session/welcome.service';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';

interface Arrival {
  /** The account is new: whatever was seen on this phone, the candidate has seen nothing yet. */
  readonly fromRegistration?: boolean;
}

/** Where a candidate begins who was on the way to no other page. */
@Service()
export class FirstPage {
  private readonly global = inject(GlobalService);
  private readonly platform = inject(PlatformInfo);
  private readonly router = inject(Router);
  private readonly storage = inject(LocalStorageService);
  private readonly wanted = inject(WantedWork);
  private readonly welcome = inject(WelcomeService);

  /** A campaign comes first, then the tutorials, then the dashboard; an application that waits, before all. */
  async open(arrival: Arrival = {}): Promise<void> {
    if (await this.openApplication()) return;
    const { campaign } = this.welcome;
    const viewed = this.storage.getItem(StorageKeys.HAS_VIEWED_CAMPAIGN) ?? 'false';
    if (!campaign || (viewed !== 'false' && !arrival.fromRegistration)) {
      return this.openAfterCampaign(arrival);
    }
    const queryParams = { campaignId: String(campaign.id) };
    const isShown = await this.router.navigate(['/user/campaign'], { queryParams });
    if (!isShown) await this.openAfterCampaign(arrival);
  }

  /**
   * To the job or shift for which somebody had to sign in; false when there is none.
   * After a detour (a new password, a new account) the address no longer names it, but it still waits.
   */
  async openApplication(goto?: string): Promise<boolean> {
    const { job, shift } = this.wanted;
    const isShift = goto === 'shift' || shift !== undefined;
    if (!isShift && goto !== 'job' && !job) return false;
    if (isShift) this.global.backEvent.next(true);
    const queryParams = isShift ? { fromPerDiem: true } : {};
    return this.router.navigate(['/user/job'], { queryParams, replaceUrl: true });
  }

  async openAfterCampaign(arrival: Arrival = {}): Promise<void> {
    const knowsTutorials =
      this.platform.isPlatformCheckForShareUrl() ||
      (!arrival.fromRegistration &&
        this.storage.getItem(StorageKeys.HAS_VIEWED_TUTORIAL) !== undefined);
    // Without an answer about the tutorials too, a signed-in candidate must land somewhere.
    if (knowsTutorials || !(await this.welcome.showTutorials(arrival))) {
      await this.welcome.openDashboard(arrival);
    }
  }
}
