import { Service, inject } from '@angular/core';
import { LocalStorageService } from '../storage/local-storage.service';
import { type DraftKey, draftKeys } from '../storage/storage-keys';
import { SessionStore } from './session-store';

/** Milliseconds after which nobody comes back to finish it: two weeks, as a timecard may take. */
const LASTS = 14 * 24 * 60 * 60_000;

/**
 * What a candidate has entered and the platform doesn't have yet. It outlives a session that the platform ends, and
 * only the same candidate finds it again; who signs out takes it along.
 */
@Service()
export class Drafts {
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);

  get<T>(name: DraftKey): T | undefined {
    return this.storage.getPassingRecord<T>(this.own(name));
  }

  set(name: DraftKey, draft: unknown): void {
    this.storage.setPassingRecord(this.own(name), draft, LASTS);
  }

  drop(name: DraftKey): void {
    this.storage.removeItem(this.own(name));
  }

  dropAll(): void {
    for (const name of draftKeys) this.drop(name);
  }

  private own(name: DraftKey): string {
    return `${name}_${this.session.getUserInfo().candidateId}`;
  }
}
