import { computed, signal } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';

/** What the platform answered last. It stays while it is asked for again: no screen empties in between. */
export class Answer<Value> {
  private readonly newest = signal<Value | undefined>(undefined);
  private readonly lastFailed = signal(false);
  private readonly asked = signal(0);

  readonly value = this.newest.asReadonly();
  /** The last request came to nothing; an older answer may still be shown. */
  readonly hasFailed = this.lastFailed.asReadonly();
  /** There is nothing to show yet. */
  readonly isPending = computed(() => this.newest() === undefined && !this.hasFailed());
  /** There is nothing to show, and nothing will come. */
  readonly failed = computed(() => this.newest() === undefined && this.hasFailed());

  /**
   * A slow earlier answer never takes the place of a later one. Gives the failure that leaves an older answer on the
   * screen, for a person who has asked for a newer one.
   */
  async load(request: Observable<Value>): Promise<unknown> {
    const number = this.asked() + 1;
    this.asked.set(number);
    this.lastFailed.set(false);
    try {
      const value = await firstValueFrom(request);
      if (number === this.asked()) this.newest.set(value);
    } catch (error) {
      if (number !== this.asked()) return undefined;
      this.lastFailed.set(true);
      if (this.newest() !== undefined) return error;
    }
    return undefined;
  }

  update(change: (value: Value) => Value): void {
    this.newest.update((value) => (value === undefined ? undefined : change(value)));
  }
}
