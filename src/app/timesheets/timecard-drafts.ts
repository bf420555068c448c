import { Service, inject } from '@angular/core';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { type TimecardDays, toDays, toEntries } from './timecard-days';
import type { TimeEntry, TimecardDetail } from './timecard-records';

const KEY = 'timecardDrafts';

type Saved = TimecardDetail['timeEntries'];

interface Draft {
  readonly entries: readonly TimeEntry[];
  /** What the platform held when they were entered. */
  readonly basis: string;
}
/** By timecard id. */
type Drafts = Readonly<Record<string, Draft>>;

/** Hours that were entered and not yet saved: a phone may end the app while a call comes in. */
@Service()
export class TimecardDrafts {
  private readonly storage = inject(LocalStorageService);

  keep(timecardId: number, days: TimecardDays, saved: Saved): void {
    const draft = { entries: toEntries(days), basis: basisOf(saved) };
    this.write({ ...this.read(), [timecardId]: draft });
  }

  /** None when the platform has heard of other hours since, maybe from another device. */
  find(timecardId: number, saved: Saved): TimecardDays | undefined {
    const draft = this.read()[timecardId];
    return draft?.basis === basisOf(saved) ? toDays(draft.entries) : undefined;
  }

  drop(timecardId: number): void {
    const { [timecardId]: dropped, ...others } = this.read();
    if (dropped) this.write(others);
  }

  private read(): Drafts {
    return this.storage.getRecord<Drafts>(KEY) ?? {};
  }

  private write(drafts: Drafts): void {
    this.storage.setRecord(KEY, drafts);
  }
}

const basisOf = (entries: Saved) => JSON.stringify(entries);
