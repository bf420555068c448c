import { inject, Service } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { LaunchScreen } from '@app/core/device/launch-screen';
import { isCovered } from '@app/core/feedback/covers';
import { SessionStore } from '@app/core/session/session-store';
import { WelcomeService } from '@app/core/session/welcome.service';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { filter, firstValueFrom } from 'rxjs';
import { Campaigns } from './campaigns';

/** Resolves when the first page stands: on a slow phone it takes its time. */
export async function hasArrived(router: Router): Promise<void> {
  if (router.navigated) return;
  await firstValueFrom(router.events.pipe(filter((event) => event instanceof NavigationEnd)));
}

/** Decides where a person stands when the app has come up, or has come back. */
@Service()
export class Landing {
  private readonly campaigns = inject(Campaigns);
  private readonly launchScreen = inject(LaunchScreen);
  private readonly platform = inject(PlatformInfo);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);
  private readonly welcome = inject(WelcomeService);

  /** A notification was tapped in this run: where it leads counts more than any landing. */
  hasClickedNotification = false;

  /** The person has done anything since the app came up or came back. */
  private isBusy = false;

  constructor() {
    for (const event of ['click', 'input', 'keydown', 'touchmove', 'wheel']) {
      const busy = () => (this.isBusy = true);
      document.addEventListener(event, busy, { capture: true, passive: true });
    }
  }

  /** The app comes up or comes back: it takes a while to learn what could be shown first. */
  begin(): void {
    this.isBusy = false;
  }

  /** `start`: the app has just come up, not come back. */
  async checkCampaignAvailablility({ start }: { start: boolean }): Promise<void> {
    const isVisitor = !this.session.isUserLoggedIn();
    await this.campaigns.getAllCampaign();
    if (isVisitor) await this.showCampaign('/home', '/campaign');
    else setTimeout(() => void this.landCandidate(start), 300);
    void this.launchScreen.hide();
  }

  /** Nobody is taken away in the middle of something: who has begun anything stays there. */
  isFreeOn(address: string): boolean {
    return this.router.url === address && !this.isBusy && !isCovered();
  }

  private async landCandidate(start: boolean): Promise<void> {
    if (this.hasClickedNotification) return;
    if (this.welcome.campaign) {
      await this.showCampaign('/user/dashboard', '/user/campaign');
      return;
    }
    const isFirstRun =
      start &&
      !this.platform.isPlatformCheckForShareUrl() &&
      this.storage.getItem(StorageKeys.HAS_VIEWED_TUTORIAL) === undefined;
    if (!isFirstRun) return;
    await hasArrived(this.router);
    await this.welcome.showTutorials({ isFree: () => this.isFreeOn('/user/dashboard') });
  }

  private async showCampaign(address: string, route: string): Promise<void> {
    const campaign = this.welcome.campaign;
    await hasArrived(this.router);
    if (!campaign || !this.isFreeOn(address) || !this.campaigns.isDue(campaign)) return;
    await this.router.navigate([route], { queryParams: { campaignId: campaign.id } });
  }
}
