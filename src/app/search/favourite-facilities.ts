import { inject, Service } from '@angular/core';
import { SessionStore } from '@app/core/session/session-store';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { firstValueFrom } from 'rxjs';
import { FacilityService } from './facility.service';
import type { ClientShiftSummary } from './facility-records';

const KEPT = 'favShift';

type Facilities = readonly ClientShiftSummary[];

/** The facilities that a person wants to find again: a candidate's on the platform, a visitor's on the device. */
@Service()
export class FavouriteFacilities {
  private readonly facilities = inject(FacilityService);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);

  /**
   * Marks the facility, or takes its mark away, wherever it stands in the list: this gives back the list as it is
   * then. No screen has a control for it yet.
   */
  async favourite(
    { clientId, favourite }: ClientShiftSummary,
    list: Facilities,
  ): Promise<Facilities> {
    const action = favourite ? 'remove' : 'add';
    const isMeant = (each: ClientShiftSummary) => each.clientId === clientId;
    const marked = list.map((each) =>
      isMeant(each) ? { ...each, favourite: action === 'add' } : each,
    );
    if (this.session.isUserLoggedIn()) {
      await firstValueFrom(this.facilities.addRemoveToFavouriteShift(clientId, action));
    } else {
      const others = this.kept.filter((each) => !isMeant(each));
      const added = action === 'add' ? marked.filter(isMeant) : [];
      this.storage.setRecord(KEPT, [...others, ...added]);
    }
    return marked;
  }

  /** With the marks that the platform knows, and those that a visitor has set. */
  marked(list: Facilities): Facilities {
    const kept = this.session.isUserLoggedIn() ? [] : this.kept;
    const ids = new Set(kept.map(({ clientId }) => clientId));
    return list.map((each) => ({
      ...each,
      favourite: each.favoriteClient === true || ids.has(each.clientId),
    }));
  }

  private get kept(): Facilities {
    return this.storage.getList(KEPT);
  }
}
