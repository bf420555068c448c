import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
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
  private readonly platform = inject(PlatformInfo);
  private readonly router = inject(Router);
  private readonly storage = inject(LocalStorageService);
  private readonly welcome = inject(WelcomeService);

  /** A campaign comes first, then the tutorials, then the dashboard. */
  async open(arrival: Arrival = {}): Promise<void> {
    const { campaign } = this.welcome;
    const viewed = this.storage.getItem(StorageKeys.HAS_VIEWED_CAMPAIGN) ?? 'false';
    if (!campaign || (viewed !== 'false' && !arrival.fromRegistration)) {
      return this.openAfterCampaign(arrival);
    }
    const queryParams = { campaignId: String(campaign.id) };
    const isShown = await this.router.navigate(['/user/campaign'], { queryParams });
    if (!isShown) await this.openAfterCampaign(arrival);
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
