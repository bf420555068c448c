import { Service, inject } from '@angular/core';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import type { Ratings } from '../checklist-rules';

/** There only while some rating isn't saved. The spelling is that of earlier versions. */
const KEY = 'checkListFormDrityStatus';

type Kept = Readonly<Record<string, readonly (readonly [string, string])[]>>;

/**
 * Ratings that the platform doesn't have yet, by the ids of their checklists. On the device they outlive a lost
 * network, a call and the app itself.
 */
@Service()
export class UnsavedRatings {
  private readonly storage = inject(LocalStorageService);

  of(checklistId: number): Ratings {
    return new Map(this.read()[checklistId]);
  }

  keep(checklistId: number, ratings: Ratings): void {
    const others = Object.entries(this.read()).filter(([id]) => id !== String(checklistId));
    const kept = Object.fromEntries(others) as Kept;
    if (ratings.size > 0) this.storage.setRecord(KEY, { ...kept, [checklistId]: [...ratings] });
    else if (others.length > 0) this.storage.setRecord(KEY, kept);
    else this.storage.removeItem(KEY);
  }

  private read(): Kept {
    const kept = this.storage.getRecord<unknown>(KEY);
    // Earlier versions kept a plain "true" here.
    return typeof kept === 'object' ? (kept as Kept) : {};
  }
}
