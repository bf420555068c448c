import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { LaunchScreen } from '@app/core/device/launch-screen';
import { GlobalService } from '@app/core/global.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { SessionStore } from '@app/core/session/session-store';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { WelcomeService } from '@app/core/session/welcome.service';
import { hasArrived } from './arrival';
import { Campaigns } from './campaigns';

/** Decides where a person stands when the app has come up, or has come back. */
@Service()
export class Landing {
  private readonly campaigns = inject(Campaigns);
  private readonly global = inject(GlobalService);
  private readonly launchScreen = inject(LaunchScreen);
  private readonly overlays = inject(OverlayService);
  private readonly platform = inject(PlatformInfo);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);
  private readonly welcome = inject(WelcomeService);

  /** A notification was tapped in this run: where it leads counts more than any landing. */
  hasClickedNotification = false;

  /** `start`: the app has just come up, not come back. */
  async checkCampaignAvailablility({ start }: { start: boolean }): Promise<void> {
    const isVisitor = !this.session.isUserLoggedIn();
    await this.campaigns.getAllCampaign();
    const isUncovered = await this.overlays.checkForAllClosedModal();
    // Its screen may still be on the way, and takes this mark itself.
    if (!this.hasClickedNotification) this.global.isFromNotification = false;
    if (isVisitor) {
      if (isUncovered) await this.showCampaignOn('/home', '/campaign');
    } else {
      setTimeout(() => void this.landCandidate({ start, isUncovered }), 300);
    }
    void this.launchScreen.hide();
  }

  private async landCandidate(moment: { start: boolean; isUncovered: boolean }): Promise<void> {
    if (this.global.isFromNotification || this.hasClickedNotification) return;
    if (this.welcome.campaign) {
      if (moment.isUncovered) await this.showCampaignOn('/user/dashboard', '/user/campaign');
      return;
    }
    const isFirstRun =
      moment.start &&
      !this.platform.isPlatformCheckForShareUrl() &&
      this.storage.getItem(StorageKeys.HAS_VIEWED_TUTORIAL) === undefined;
    if (isFirstRun) await this.welcome.showTutorials();
  }

  /** Only a person who has just arrived is shown one, nobody in the middle of something. */
  private async showCampaignOn(address: string, route: string): Promise<void> {
    const campaign = this.welcome.campaign;
    await hasArrived(this.router);
    if (!campaign || this.router.url !== address || !this.campaigns.isDue(campaign)) return;
    await this.router.navigate([route], { queryParams: { campaignId: campaign.id } });
  }
}
