import { Service, inject } from '@angular/core';
import { Drafts } from '@app/core/session/drafts';
import { type TimecardDays, timeFieldNames, toDays, toEntries } from './timecard-days';
import type { TimeEntry, TimecardDetail } from '../timecard-records';

const KEY = 'timecardDrafts';

type Saved = TimecardDetail['timeEntries'];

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
  keep(timecardId: number, days: TimecardDays, ...saved: readonly Saved[]): void {
    const draft: Draft = { entries: toEntries(days), bases: saved.map(basisOf) };
    this.drafts.set(KEY, timecardId, draft);
  }

  /** None when the platform has heard of other hours since, maybe from another device. */
  find(timecardId: number, saved: Saved): TimecardDays | undefined {
    const draft = this.drafts.get<Draft>(KEY, timecardId);
    return draft?.bases.includes(basisOf(saved)) ? toDays(draft.entries) : undefined;
  }

  drop(timecardId: number): void {
    this.drafts.drop(KEY, timecardId);
  }
}

export const saysTheSame = (one: Saved, other: Saved) => basisOf(one) === basisOf(other);

/** What a person has entered, by days: the platform reckons the rest anew, and may list a later call back last. */
function basisOf(entries: Saved): string {
  const typed = toEntries(toDays(entries ?? [])).map((each) => [
    each.date,
    ...timeFieldNames.map((field) => each[field] || null),
    Boolean(each.noLunch),
    each.firstBreak,
    each.secondBreak,
    each.candidateComment || null,
  ]);
  return JSON.stringify(typed);
}
