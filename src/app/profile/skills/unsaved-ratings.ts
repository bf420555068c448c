import { Service, inject } from '@angular/core';
import { Drafts } from '@app/core/session/drafts';
import { hasId } from '@app/core/same-id';
import type { Ratings } from './checklist-rules';

/** There only while some rating isn't saved. */
const KEY = 'checkListFormDrityStatus';
const UNSIGNED = 'unsignedChecklists';

/**
 * Ratings that the platform doesn't have yet, by the ids of their checklists. On the device they outlive a lost
 * network, a call, the session and the app itself.
 */
@Service()
export class UnsavedRatings {
  private readonly drafts = inject(Drafts);

  of(checklistId: number): Ratings {
    return new Map(this.drafts.get<readonly (readonly [string, string])[]>(KEY, checklistId));
  }

  keep(checklistId: number, ratings: Ratings): void {
    if (ratings.size > 0) this.drafts.set(KEY, checklistId, [...ratings]);
    else this.drafts.drop(KEY, checklistId);
  }

  /** It was saved here without a signature: the platform's list doesn't tell it from those that nobody has begun. */
  isUnsigned(checklistId: number): boolean {
    return hasId(this.drafts.namesOf(UNSIGNED), checklistId);
  }

  keepUnsigned(checklistId: number, isUnsigned: boolean): void {
    if (isUnsigned) this.drafts.set(UNSIGNED, checklistId, true);
    else this.drafts.drop(UNSIGNED, checklistId);
  }
}
