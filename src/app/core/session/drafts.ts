import { inject, Service } from '@angular/core';
import { LocalStorageService } from '../storage/local-storage.service';
import { type DraftKey, draftKeys } from '../storage/storage-keys';
import { SessionStore } from './session-store';

/** Milliseconds after which nobody comes back to finish it: two weeks, as a timecard may take. */
const LASTS = 14 * 24 * 60 * 60_000;

/**
 * What a candidate has entered and the platform doesn't have yet, each draft under a name of its own. It outlives a
 * session that the platform ends, and only the same candidate finds it again; who signs out takes it along.
 */
@Service()
export class Drafts {
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);

  get<T>(kind: DraftKey, name: string | number): T | undefined {
    return this.storage.getPassingRecord<T>(this.own(kind, name));
  }

  set(kind: DraftKey, name: string | number, draft: unknown, lasts = LASTS): void {
    this.storage.setPassingRecord(this.own(kind, name), draft, lasts);
  }

  drop(kind: DraftKey, name: string | number): void {
    this.storage.removeItem(this.own(kind, name));
  }

  namesOf(kind: DraftKey): string[] {
    const own = this.own(kind);
    return this.storage.keysFrom(own).map((key) => key.slice(own.length));
  }

  dropAll(): void {
    for (const kind of draftKeys) for (const name of this.namesOf(kind)) this.drop(kind, name);
  }

  private own(kind: DraftKey, name: string | number = ''): string {
    return `${kind}_${this.session.getUserInfo().candidateId}_${name}`;
  }
}
