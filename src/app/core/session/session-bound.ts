import { inject, linkedSignal, signal, type WritableSignal } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import { SessionStore } from './session-store';

// What belongs to one person must not reach the next one who signs in on this device. When a session ends,
// these end by themselves, and a new screen has nothing to do for it:
//
// - pages and sheets, with all that they hold and provide (`shell/person-change.ts`);
// - stored values, but for the device's own (`deviceKeys` in `storage/storage-keys.ts`);
// - the last downloaded document;
// - the fields of `GlobalService`;
// - replies kept by `SharedReplies`.
//
// A service lives on. What it remembers it holds in `sessionState`:
//
//     private readonly shifts = sessionState((): readonly Shift[] => []);
//
// Lint refuses other fields that change in the services of the areas. A reply that is kept there can't arrive when
// somebody else has signed in: see `silentOnce` in `requests/http-request.interceptor.ts`.

/** State that every sign-out sets back to its first value. */
export function sessionState<State>(first: () => State): WritableSignal<State> {
  return linkedSignal({ source: inject(SessionStore).endedSessions, computation: first });
}

/**
 * Puts a signal behind each field of a service, by which templates follow it, and sets it back at every
 * sign-out. Only those named in `device` stay.
 */
export function bindFields<Service extends object>(
  service: Service,
  { device }: { device: readonly (keyof Service)[] },
): void {
  const { ended } = inject(SessionStore);
  for (const [name, first] of Object.entries(service) as [string, unknown][]) {
    if (first instanceof BehaviorSubject) {
      const value: unknown = first.value;
      ended.subscribe(() => first.next(value));
      continue;
    }
    const stays = device.includes(name as keyof Service);
    const state = stays ? signal(first) : sessionState(() => first);
    Object.defineProperty(service, name, { get: () => state(), set: (value) => state.set(value) });
  }
}
