import { inject, Service } from '@angular/core';
import { isNativeApp } from '@app/core/device/device-platform';
import { type Wanted, WantedWork } from '@app/core/session/wanted-work';
import { LocalStorageService } from '@app/core/storage/local-storage.service';

/** Milliseconds for which it can be taken up again: after that it may be somebody else's phone. */
const LASTS = 60 * 60_000;

/** In this tab: who has sent a person that looks around before signing up. */
export const REFERRER = 'referrerId';

type Way = 'signInDraft' | 'passwordResetDraft' | 'registrationDraft';

interface Draft<Entries> {
  /** Of the tab in which it was kept. */
  readonly tab: string;
  readonly entries: Entries;
  readonly wanted?: Wanted;
}

/**
 * How far somebody was on the way to an account, for a phone that ends the app while they read a message or look
 * up a password. Who leaves the page gives it up.
 */
@Service()
export class EntryDraft {
  private readonly storage = inject(LocalStorageService);
  private readonly wanted = inject(WantedWork);

  keep(way: Way, entries: object = {}): void {
    const draft: Draft<object> = { tab: String(Date.now()), entries, wanted: this.wanted.all };
    this.storage.setPassingRecord(way, draft, LASTS);
    if (!isNativeApp) sessionStorage.setItem(way, draft.tab);
  }

  /** What was kept on this way; the wanted job or shift waits again. */
  takeUp<Entries>(way: Way): Entries | undefined {
    const draft = this.storage.getPassingRecord<Draft<Entries>>(way);
    if (!draft) return undefined;
    // In a browser that many people use, another tab may be somebody else's.
    if (!isNativeApp && sessionStorage.getItem(way) !== draft.tab) return undefined;
    const { wanted } = this;
    if (!wanted.job && !wanted.shift) wanted.keep(draft.wanted ?? {});
    return draft.entries;
  }

  drop(way: Way): void {
    this.storage.removeItem(way);
  }
}
