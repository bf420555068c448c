import { inject, linkedSignal, type WritableSignal } from '@angular/core';
import { Today } from '@app/core/today';

/** What is being signed, with its date in this field. Who reads until after midnight signs with the new day. */
export function signedToday<T>(dateField: keyof T, first: () => T): WritableSignal<T> {
  return linkedSignal<string, T>({
    source: inject(Today).day,
    computation: (today, before) => {
      if (!before) return first();
      const { value, source: yesterday } = before;
      return value[dateField] === yesterday ? { ...value, [dateField]: today } : value;
    },
  });
}
