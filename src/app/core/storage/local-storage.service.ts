import { inject, Service, signal, type WritableSignal } from '@angular/core';
import { NativeStore } from '../device/native-store';
import { candidateKeys, deviceKeys, firstValues, StorageKeys } from './storage-keys';

const UNTIL = 'keptUntil';

interface Passing<T> {
  readonly [UNTIL]: number;
  readonly record: T;
}

/** The device's key-value store: texts, readable in the same turn in which they were written. */
@Service()
export class LocalStorageService {
  private readonly store = inject(NativeStore);
  /** How often the values that somebody follows were written. */
  private readonly writes = new Map<string, WritableSignal<number>>();

  getItem(key: string): string | undefined {
    return this.store.get(key);
  }

  setItem(key: string, value: string): void {
    this.store.set(key, value);
    this.tellFollowers(key);
  }

  removeItem(key: string): void {
    this.store.remove(key);
    this.tellFollowers(key);
  }

  keysFrom(beginning: string): string[] {
    return this.store.keys().filter((key) => key.startsWith(beginning));
  }

  /** The record under a key; none when it is absent, empty, "null" or damaged. */
  getRecord<T>(key: string): T | undefined {
    try {
      return (JSON.parse(this.getItem(key) || 'null') as T | null) ?? undefined;
    } catch {
      return undefined;
    }
  }

  /** The list under a key; empty where there is none, or something else that an earlier version has left. */
  getList<T>(key: string): readonly T[] {
    const record = this.getRecord<unknown>(key);
    return Array.isArray(record) ? (record as readonly T[]) : [];
  }

  /** The record under a key, for templates and forms that change with it. */
  followRecord<T>(key: string): T | undefined {
    const writes = this.writes.get(key) ?? signal(0);
    this.writes.set(key, writes);
    writes();
    return this.getRecord(key);
  }

  setRecord(key: string, record: unknown): void {
    this.setItem(key, JSON.stringify(record));
  }

  /** For what its person may never come back for: after so many milliseconds it is gone, whoever's it is. */
  setPassingRecord(key: string, record: unknown, lasts: number): void {
    this.setRecord(key, { [UNTIL]: Date.now() + lasts, record } satisfies Passing<unknown>);
  }

  getPassingRecord<T>(key: string): T | undefined {
    const kept = this.getRecord<Partial<Passing<T>>>(key);
    return (kept?.[UNTIL] ?? 0) > Date.now() ? kept?.record : undefined;
  }

  dropOutdated(): void {
    for (const key of this.store.keys()) {
      const isPassing = this.getItem(key)?.startsWith(`{"${UNTIL}":`);
      if (isPassing && this.getPassingRecord(key) === undefined) this.removeItem(key);
    }
  }

  setFirstValues(): void {
    for (const [key, value] of Object.entries(firstValues)) {
      if (this.getItem(key) === undefined) this.setItem(key, value);
    }
  }

  /** Leaves only what the device itself knows, and what waits for its own candidate. */
  forgetPerson(): void {
    for (const key of this.store.keys()) {
      const stays =
        deviceKeys.includes(key) || candidateKeys.some((each) => key.startsWith(`${each}_`));
      if (!stays && key !== StorageKeys.USER_INFO) this.removeItem(key);
    }
    this.setFirstValues();
    // Should a phone end the app before all are removed, this record is still there without its token,
    // by which the next start knows that somebody has to be forgotten.
    this.store.removeLast(StorageKeys.USER_INFO);
    this.tellFollowers(StorageKeys.USER_INFO);
  }

  clearSelectedJobs(): void {
    this.setItem(StorageKeys.KEY_SELECTED_JOBS, '[]');
    this.setItem(StorageKeys.KEY_SELECTED_JOB_IDS, '[]');
    this.removeItem(StorageKeys.KEY_JOB_REQUEST_DETAILS);
  }

  private tellFollowers(key: string): void {
    this.writes.get(key)?.update((number) => number + 1);
  }
}
