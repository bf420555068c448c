import { Service, inject } from '@angular/core';
import { Drafts } from '@app/core/session/drafts';
import type { Ratings } from '../checklist-rules';

/** There only while some rating isn't saved. */
const KEY = 'checkListFormDrityStatus';

type Kept = Readonly<Record<string, readonly (readonly [string, string])[]>>;

/**
 * Ratings that the platform doesn't have yet, by the ids of their checklists. On the device they outlive a lost
 * network, a call, the session and the app itself.
 */
@Service()
export class UnsavedRatings {
  private readonly drafts = inject(Drafts);

  of(checklistId: number): Ratings {
    return new Map(this.read()[checklistId]);
  }

  keep(checklistId: number, ratings: Ratings): void {
    const others = Object.entries(this.read()).filter(([id]) => id !== String(checklistId));
    const kept = Object.fromEntries(others) as Kept;
    if (ratings.size > 0) this.drafts.set(KEY, { ...kept, [checklistId]: [...ratings] });
    else if (others.length > 0) this.drafts.set(KEY, kept);
    else this.drafts.drop(KEY);
  }

  private read(): Kept {
    return this.drafts.get<Kept>(KEY) ?? {};
  }
}
