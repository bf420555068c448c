import { inject, Service } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { ContentApi, type MarketingCampaign } from '../api/content-api';
import { WaitService } from '../feedback/wait.service';
import { GlobalService } from '../global.service';
import { MobilePermission } from '../settings/mobile-permission';
import { PermissionsService } from '../settings/permissions.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKeys } from '../storage/storage-keys';
import { SessionStore } from './session-store';

/** Value of `redirectFrom`. */
export const FROM_REGISTRATION = 'fromRegisterPage';

/** When a campaign was last left by its own buttons. */
export interface SeenCampaign {
  /** As the address named it; none for the platform's usual one. */
  readonly id?: number | string | undefined;
  /** "YYYY-MM-DD HH:mm", local time. */
  readonly lastSeenDate: string;
}

interface Welcome {
  readonly fromRegistration?: boolean;
  readonly isFree?: () => boolean;
}

/** What a candidate may see before the dashboard: the agency's campaign, or the tutorials. */
@Service()
export class WelcomeService {
  private readonly content = inject(ContentApi);
  private readonly global = inject(GlobalService);
  private readonly permissions = inject(PermissionsService);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);
  private readonly wait = inject(WaitService);

  /** The campaign to begin with, whether or not it has been seen. */
  get campaign(): MarketingCampaign | undefined {
    const isWanted =
      this.session.getAgencyConfig().enableMarketingCampaign &&
      this.permissions.hasPermission(MobilePermission.MARKETING_CAMPAIGN);
    return isWanted
      ? this.storage.getRecord<MarketingCampaign>(StorageKeys.SELECTED_CAMPAIGN)
      : undefined;
  }

  /**
   * Opens the tutorials, or the dashboard when there are none. False when the platform can't say.
   * `fromRegistration`: the dashboard welcomes a new candidate. `isFree`, where nobody waits for the slides: the person
   * still has nothing else to do when they have come.
   */
  async showTutorials({ fromRegistration = false, isFree }: Welcome = {}): Promise<boolean> {
    const call = this.content.getTutorialSliderData();
    const slides = await firstValueFrom(isFree ? call : this.wait.wrap(call)).catch(
      () => undefined,
    );
    if (!slides || isFree?.() === false) return false;
    this.global.tutorialSlides = slides;
    if (slides.length === 0) return this.openDashboard({ fromRegistration });
    const redirectFrom = fromRegistration ? FROM_REGISTRATION : undefined;
    const queryParams = { onInitiateApp: true, redirectFrom };
    return this.router.navigate(['/user/tutorials'], { queryParams });
  }

  /** In place of the page that led there: nobody goes back to a sign-in or a tutorial. */
  openDashboard({ fromRegistration = false } = {}): Promise<boolean> {
    const parameters = fromRegistration ? [{ redirectFrom: FROM_REGISTRATION }] : [];
    return this.router.navigate(['/user/dashboard', ...parameters], { replaceUrl: true });
  }
}
