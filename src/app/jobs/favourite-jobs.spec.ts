import { TestBed } from '@angular/core/testing';
import { ChangeSending } from '@app/core/requests/change-sending';
import { SessionStore } from '@app/core/session/session-store';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { type Observable, of, throwError } from 'rxjs';
import { FavouriteJobs } from './favourite-jobs';
import { JobCalls } from './job-calls';

function favouritesOf(person: 'candidate' | 'visitor', call: Observable<unknown> = of({})) {
  const jobs = { addToFavouriteJob: () => call, removeFromFavouriteJob: () => call };
  const send = (change: () => Promise<unknown>) =>
    change().then(
      () => true,
      () => false,
    );
  TestBed.configureTestingModule({
    providers: [
      { provide: JobCalls, useValue: jobs },
      { provide: SessionStore, useValue: { isUserLoggedIn: () => person === 'candidate' } },
      { provide: ChangeSending, useValue: { send } },
    ],
  });
  return TestBed.inject(FavouriteJobs);
}

describe('a favourite job', () => {
  // Test files share one browser store.
  beforeEach(() => localStorage.clear());

  it('of a visitor stays on the device, once', async () => {
    const favourites = favouritesOf('visitor');
    const stored = () =>
      TestBed.inject(LocalStorageService).getRecord<object[]>(StorageKeys.KEY_FAV_JOBS);

    expect(await favourites.toggle({ jobId: 1 })).toBe(true);
    await favourites.add([{ jobId: 1 }, { jobId: 2 }]);
    expect(stored()).toEqual([
      { jobId: 1, favourite: true },
      { jobId: 2, favourite: true },
    ]);

    expect(await favourites.toggle({ jobId: 1, favourite: true })).toBe(false);
    expect(stored()).toEqual([{ jobId: 2, favourite: true }]);
  });

  it('of a candidate changes only when the platform has taken it', async () => {
    expect(await favouritesOf('candidate').toggle({ jobId: 1 })).toBe(true);
    TestBed.resetTestingModule();
    const refused = favouritesOf(
      'candidate',
      throwError(() => new Error()),
    );
    expect(await refused.toggle({ jobId: 1 })).toBe(false);
    expect(await refused.toggle({ jobId: 1, favourite: true })).toBe(true);
  });
});
