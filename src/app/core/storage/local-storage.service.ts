import { Service, inject } from '@angular/core';
import { NativeStore } from '../device/native-store';
import { StorageKeys } from './storage-keys';

/** The device's key-value store: texts, readable in the same turn in which they were written. */
@Service()
export class LocalStorageService {
  private readonly store = inject(NativeStore);

  getItem(key: string): string | undefined {
    return this.store.get(key);
  }

  setItem(key: string, value: string): void {
    this.store.set(key, value);
  }

  removeItem(key: string): void {
    this.store.remove(key);
  }

  /** The record under a key; none when it is absent, empty, "null" or damaged. */
  getRecord<T>(key: string): T | undefined {
    try {
      return (JSON.parse(this.getItem(key) || 'null') as T | null) ?? undefined;
    } catch {
      return undefined;
    }
  }

  setRecord(key: string, record: unknown): void {
    this.setItem(key, JSON.stringify(record));
  }

  clearSelectedJobs(): void {
    this.setItem(StorageKeys.KEY_SELECTED_JOBS, '[]');
    this.setItem(StorageKeys.KEY_SELECTED_JOB_IDS, '[]');
    this.removeItem(StorageKeys.KEY_JOB_REQUEST_DETAILS);
  }
}
