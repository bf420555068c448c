import { TestBed } from '@angular/core/testing';
import { SessionStore } from './session-store';

describe(SessionStore.name, () => {
  const kept = ['TOKEN_VERIFIER', 'org', 'localJobPref'];
  const picked = ['favJobs', 'selectedJobIds', 'jobRequestDetails'];
  const session = ['ACCESS_TOKEN', 'REFRESH_TOKEN', 'userInfo'];

  it.each([
    { end: 'a sign-out', userInfo: '{"candidateId":17}', left: kept },
    { end: 'a sign-in that came to nothing', userInfo: '', left: [...kept, ...picked] },
  ])('keeps after $end only what serves the next person', ({ userInfo, left }) => {
    localStorage.clear();
    for (const key of [...kept, ...picked, ...session]) localStorage.setItem(key, '[1]');
    localStorage.setItem('userInfo', userInfo);
    TestBed.inject(SessionStore).removeTokenDetailsFromStorage();
    expect(Object.keys(localStorage).sort()).toEqual([...left].sort());
  });
});
