import { Service, inject } from '@angular/core';
import { isNativeApp } from '@app/core/device/device-platform';
import { GlobalService } from '@app/core/global.service';
import type { JobHandOver, ShiftHandOver } from '@app/core/hand-over';
import type { CustomPayPackageDTO } from '@app/core/preference/job-preference';
import { JobPreferenceService } from '@app/core/preference/job-preference.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';

/** Milliseconds for which it can be taken up again: after that it may be somebody else's phone. */
const LASTS = 60 * 60_000;

type Way = 'signInDraft' | 'passwordResetDraft';

interface Draft<Entries> {
  readonly savedAt: number;
  readonly entries: Entries;
  /** The application that waits for the sign-in. */
  readonly jobDetail?: JobHandOver | undefined;
  readonly shiftDetail?: ShiftHandOver | undefined;
  readonly payPackage?: CustomPayPackageDTO | undefined;
}

/**
 * How far somebody was on the way to a sign-in, for a phone that ends the app while they read a mail or look up
 * a password. Who leaves the page gives it up.
 */
@Service()
export class EntryDraft {
  private readonly global = inject(GlobalService);
  private readonly preferences = inject(JobPreferenceService);
  private readonly storage = inject(LocalStorageService);

  keep(way: Way, entries: object = {}): void {
    const { jobDetailRecord: jobDetail, shiftDetailRecord: shiftDetail } = this.global;
    const payPackage = this.preferences.getJobPayPackage();
    const draft: Draft<object> = {
      savedAt: Date.now(),
      entries,
      jobDetail,
      shiftDetail,
      payPackage,
    };
    this.storage.setRecord(way, draft);
    if (!isNativeApp) sessionStorage.setItem(way, String(draft.savedAt));
  }

  /** What was kept on this way; the application waits again. */
  takeUp<Entries>(way: Way): Entries | undefined {
    const draft = this.storage.getRecord<Draft<Entries>>(way);
    if (!draft || Date.now() - draft.savedAt > LASTS) return undefined;
    // In a browser that many people use, another tab may be somebody else's.
    if (!isNativeApp && sessionStorage.getItem(way) !== String(draft.savedAt)) return undefined;
    const { global, preferences } = this;
    if (!global.jobDetailRecord && !global.shiftDetailRecord) {
      global.jobDetailRecord = draft.jobDetail;
      global.shiftDetailRecord = draft.shiftDetail;
      if (draft.payPackage) preferences.setJobPayPackage(draft.payPackage);
    }
    return draft.entries;
  }

  drop(way: Way): void {
    this.storage.removeItem(way);
  }
}
