import { TestBed } from '@angular/core/testing';
import { GlobalService } from '../global.service';
import { sessionState } from './session-bound';
import { SessionStore } from './session-store';

describe('what belongs to one person', () => {
  beforeEach(() => localStorage.setItem('userInfo', '{"candidateId":17}'));

  it('is kept from the next one', () => {
    const session = TestBed.inject(SessionStore);
    const shifts = TestBed.runInInjectionContext(() => sessionState((): string[] => []));
    shifts.set(['Monday']);
    session.removeTokenDetailsFromStorage();
    expect(shifts()).toEqual([]);
  });

  it('is not handed on by the fields that screens share', () => {
    const global = TestBed.inject(GlobalService);
    const { navigateToRootPath } = global;
    Object.assign(global, { jobDetailRecord: { jobId: 1 }, navigateToRootPath: false });
    global.backEvent.next(true);
    global.isSessionTimeout = true;

    TestBed.inject(SessionStore).removeTokenDetailsFromStorage();
    expect(global.jobDetailRecord).toBeUndefined();
    expect(global.navigateToRootPath).toBe(navigateToRootPath);
    expect(global.backEvent.value).toBe(false);
    expect(global.isSessionTimeout).toBe(true);
  });
});
