import { type WritableSignal, inject, linkedSignal } from '@angular/core';
import { type MonoTypeOperatorFunction, defer, filter } from 'rxjs';
import { SessionStore } from './session-store';

// What belongs to one person must not reach the next one who signs in on this device.

/** State that every sign-out sets back to its first value. */
export function sessionState<State>(first: () => State): WritableSignal<State> {
  return linkedSignal({ source: inject(SessionStore).endedSessions, computation: first });
}

/** For replies that are kept: leaves out those that arrive after the one who asked has signed out. */
export function untilSignOut<Reply>(session: SessionStore): MonoTypeOperatorFunction<Reply> {
  return (request) =>
    defer(() => {
      const asked = session.sessionNumber;
      return request.pipe(filter(() => asked === session.sessionNumber));
    });
}
