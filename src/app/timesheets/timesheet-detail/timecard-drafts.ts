import { Service, inject } from '@angular/core';
import { Drafts } from '@app/core/session/drafts';
import { type StoredHours, type TimecardDays, hoursOf, toDays, toEntries } from './timecard-days';
import type { TimeEntry } from '../timecard-records';

const KEY = 'timecardDrafts';

interface Draft {
  readonly entries: readonly TimeEntry[];
  /** What the platform may have held when they were entered. */
  readonly bases: readonly string[];
}

/** Hours that were entered and not yet saved: a phone may end the app, or the platform the session. */
@Service()
export class TimecardDrafts {
  private readonly drafts = inject(Drafts);

  /** `saved`: the hours that the platform has told, and those that were sent since without hearing of them again. */
  keep(timecardId: number, days: TimecardDays, ...saved: readonly StoredHours[]): void {
    const draft: Draft = { entries: toEntries(days), bases: saved.map(hoursOf) };
    this.drafts.set(KEY, timecardId, draft);
  }

  /** None when the platform has heard of other hours since, maybe from another device. */
  find(timecardId: number, saved: StoredHours): TimecardDays | undefined {
    const draft = this.drafts.get<Draft>(KEY, timecardId);
    return draft?.bases.includes(hoursOf(saved)) ? toDays(draft.entries) : undefined;
  }

  drop(timecardId: number): void {
    this.drafts.drop(KEY, timecardId);
  }
}
