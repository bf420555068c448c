import { TestBed } from '@angular/core/testing';
import { OverlayService } from '../feedback/overlay.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { AuthService } from './auth.service';
import { Drafts } from './drafts';

describe('what somebody has entered and not saved', () => {
  const signIn = (candidateId: number) =>
    localStorage.setItem('userInfo', JSON.stringify({ candidateId }));

  it('waits for the same candidate after a session that the platform has ended, and for nobody after a sign-out', () => {
    localStorage.clear();
    const overlays = { closeAllOpenModals: () => Promise.resolve(true) };
    TestBed.configureTestingModule({
      providers: [{ provide: OverlayService, useValue: overlays }],
    });
    const [auth, drafts] = [TestBed.inject(AuthService), TestBed.inject(Drafts)];
    const find = () => drafts.get('timecardDrafts', 5);
    signIn(17);
    drafts.set('timecardDrafts', 5, ['Monday']);
    void auth.endSession();
    signIn(18);
    expect(find()).toBeUndefined();
    auth.logOut();
    signIn(17);
    expect(find()).toEqual(['Monday']);
    auth.logOut();
    signIn(17);
    expect(find()).toBeUndefined();
  });

  it('goes after two weeks, whoever has entered it', () => {
    localStorage.clear();
    vi.useFakeTimers({ toFake: ['Date'] });
    const [drafts, storage] = [TestBed.inject(Drafts), TestBed.inject(LocalStorageService)];
    signIn(17);
    drafts.set('formDrafts', 'school', 'Elm');
    vi.setSystemTime(Date.now() + 13 * 24 * 60 * 60_000);
    // Another one begins with a day of its own.
    drafts.set('formDrafts', 'reference', 'Omar');
    signIn(18);
    storage.dropOutdated();
    expect(Object.keys(localStorage)).toContain('formDrafts_17_school');
    vi.setSystemTime(Date.now() + 2 * 24 * 60 * 60_000);
    storage.dropOutdated();
    expect(Object.keys(localStorage).sort()).toEqual(['formDrafts_17_reference', 'userInfo']);
    vi.useRealTimers();
  });
});
