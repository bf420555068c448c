import { inject, Service, signal } from '@angular/core';
import { ContentApi, type MarketingCampaign, type MobileMenu } from '@app/core/api/content-api';
import { differenceInDates } from '@app/core/calculations';
import type { SeenCampaign } from '@app/core/session/welcome.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { firstValueFrom } from 'rxjs';

/** The agency's marketing campaigns: in the menus, and at times the first thing that a person sees. */
@Service()
export class Campaigns {
  private readonly content = inject(ContentApi);
  private readonly storage = inject(LocalStorageService);

  /** The menu entry with its campaigns, as last fetched. */
  readonly menu = signal<MobileMenu | undefined>(undefined);

  /** Ends without an error in every case; then what was fetched before stays. */
  async getAllCampaign(): Promise<void> {
    try {
      const menus = await firstValueFrom(this.content.fetchMenuList());
      const menu = menus.find(({ code }) => code === 'MARKETING_CAMPAIGN');
      if (!menu?.submenus) return;
      this.menu.set(menu);
      const atStart = menu.submenus.find(({ displayOnLoad }) => displayOnLoad);
      if (atStart) this.storage.setRecord(StorageKeys.SELECTED_CAMPAIGN, atStart);
      else this.storage.removeItem(StorageKeys.SELECTED_CAMPAIGN);
    } catch (error) {
      console.warn('Failed to fetch campaigns:', error);
    }
  }

  /** Left by its own buttons, a campaign rests for as many days as it asks for. */
  isDue(campaign: MarketingCampaign, now = new Date()): boolean {
    const viewed = this.storage.getItem(StorageKeys.HAS_VIEWED_CAMPAIGN) ?? 'false';
    if (viewed === 'false') return true;
    const seen = this.storage
      .getList<SeenCampaign>(StorageKeys.LAST_SEEN_CAMPAIGN)
      .find(({ id }) => String(id) === String(campaign.id));
    if (!seen) return true;
    return differenceInDates(seen.lastSeenDate, now) > (campaign.displayFrequency ?? 0);
  }
}
