import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { sessionState, untilSignOut } from './session-bound';
import { SessionStore } from './session-store';

it('keeps the state and the late replies of one person from the next', () => {
  const session = TestBed.inject(SessionStore);
  const shifts = TestBed.runInInjectionContext(() => sessionState((): string[] => []));
  const platform = new Subject<string[]>();
  const ask = () => platform.pipe(untilSignOut(session)).subscribe((reply) => shifts.set(reply));

  ask();
  platform.next(['Monday']);
  expect(shifts()).toEqual(['Monday']);

  session.removeTokenDetailsFromStorage();
  expect(shifts()).toEqual([]);
  platform.next(['Tuesday']);
  expect(shifts()).toEqual([]);
  ask();
  platform.next(['Friday']);
  expect(shifts()).toEqual(['Friday']);
});
