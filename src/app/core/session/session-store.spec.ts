import { TestBed } from '@angular/core/testing';
import { SessionStore } from './session-store';

describe(SessionStore.name, () => {
  const device = ['TOKEN_VERIFIER', 'org', 'selectedTab_17', 'timecardDrafts_17'];
  const personal = ['favJobs', 'selectedJobIds', 'jobRequestDetails', 'notificationStatus'];
  const session = ['ACCESS_TOKEN', 'REFRESH_TOKEN', 'userInfo', 'a key of some later screen'];

  const endSession = (userInfo: string) => {
    localStorage.clear();
    for (const key of [...device, ...personal, ...session]) localStorage.setItem(key, '[1]');
    localStorage.setItem('userInfo', userInfo);
    TestBed.inject(SessionStore).removeTokenDetailsFromStorage();
    return Object.keys(localStorage).filter((key) => localStorage.getItem(key) === '[1]');
  };

  it('keeps after a sign-out only what the device knows, and begins anew for the next person', () => {
    expect(endSession('{"candidateId":17}').sort()).toEqual([...device].sort());
    expect(localStorage.getItem('notificationStatus')).toBe('true');
  });

  it('ends at the next start a sign-out that was cut short', () => {
    const remove = vi.spyOn(Storage.prototype, 'removeItem');
    for (const removals of [2, 3, 5]) {
      localStorage.clear();
      for (const key of [...device, ...session, ...personal]) localStorage.setItem(key, '[1]');
      localStorage.setItem('userInfo', '{"candidateId":17}');
      let left = removals;
      remove.mockImplementation(function (this: Storage, key) {
        if (left-- === 0) throw new Error('The app was ended.');
        Reflect.deleteProperty(this, key);
      });
      const store = TestBed.inject(SessionStore);
      expect(() => store.removeTokenDetailsFromStorage()).toThrow('ended');
      left = Infinity;
      store.dropUnfinishedSignIn();
      const kept = Object.keys(localStorage).filter((key) => localStorage.getItem(key) === '[1]');
      expect(kept.sort()).toEqual([...device].sort());
    }
    remove.mockRestore();
  });

  it('keeps the tokens that a renewal leaves out', () => {
    localStorage.clear();
    const store = TestBed.inject(SessionStore);
    const applicationTypeId = 'CANDIDATE';
    store.storeTokenDetails({
      ...{ access_token: 'a', refresh_token: 'r', tokenVerifier: 'v', applicationTypeId },
    });
    store.storeTokenDetails({ access_token: 'b', applicationTypeId });
    expect([store.getAccessToken(), store.getRefreshToken()]).toEqual(['b', 'r']);
    expect(localStorage.getItem('TOKEN_VERIFIER')).toBe('v');
  });

  it('keeps after a sign-in that came to nothing what the visitor chose', () => {
    expect(endSession('')).toEqual(expect.arrayContaining(personal));
    expect(TestBed.inject(SessionStore).isUserLoggedIn()).toBe(false);
  });
});
