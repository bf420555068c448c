import { Service, inject } from '@angular/core';
import { Drafts } from '@app/core/session/drafts';
import { type TimecardDays, toDays, toEntries } from './timecard-days';
import type { TimeEntry, TimecardDetail } from './timecard-records';

const KEY = 'timecardDrafts';

type Saved = TimecardDetail['timeEntries'];

interface Draft {
  readonly entries: readonly TimeEntry[];
  /** What the platform held when they were entered. */
  readonly basis: string;
}
type ByTimecard = Readonly<Record<string, Draft>>;

/** Hours that were entered and not yet saved: a phone may end the app, or the platform the session. */
@Service()
export class TimecardDrafts {
  private readonly drafts = inject(Drafts);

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

  private read(): ByTimecard {
    return this.drafts.get<ByTimecard>(KEY) ?? {};
  }

  private write(drafts: ByTimecard): void {
    this.drafts.set(KEY, drafts);
  }
}

const basisOf = (entries: Saved) => JSON.stringify(entries);
