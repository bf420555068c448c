/*
 * Runs `FavouriteFacilities` once as a visitor and once as a candidate, with the requests replaced
 * by a mock. The visitor's marks have to come back from device storage, the candidate's from a
 * call that the platform accepts.
 */
import { TestBed } from '@angular/core/testing';
import { SessionStore } from '@app/core/session/session-store';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { of, throwError } from 'rxjs';
import { FacilityService } from './facility.service';
import type { ClientShiftSummary } from './facility-records';
import { FavouriteFacilities } from './favourite-facilities';

const facility = (clientId: number, specialtyId: number) =>
  ({ clientId, specialtyId }) as ClientShiftSummary;
/**
 * Facility 7 stands here twice, with different specialties. Marks go by `clientId` alone, so
 * marking one record has to give true, false, true.
 */
const list = [facility(7, 1), facility(8, 1), facility(7, 2)];
const marks = (facilities: readonly ClientShiftSummary[]) =>
  facilities.map(({ favourite }) => favourite ?? false);

function create(isSignedIn: boolean, addRemoveToFavouriteShift = vi.fn(() => of(''))) {
  TestBed.configureTestingModule({
    providers: [{ provide: FacilityService, useValue: { addRemoveToFavouriteShift } }],
  });
  vi.spyOn(TestBed.inject(SessionStore), 'isUserLoggedIn').mockReturnValue(isSignedIn);
  return { favourites: TestBed.inject(FavouriteFacilities), addRemoveToFavouriteShift };
}

it('keeps a visitor’s favourite facility on the device until it is none any more', async () => {
  localStorage.clear();
  const { favourites } = create(false);
  const storage = TestBed.inject(LocalStorageService);
  // Text under the key where a list is expected must count as no favourites, not break the
  // marking.
  storage.setRecord('favShift', 'no list');
  expect(marks(favourites.marked(list))).toEqual([false, false, false]);
  const [first] = await favourites.favourite(facility(7, 1), list);
  // Whoever signs in and out meanwhile.
  storage.forgetPerson();
  expect(marks(favourites.marked(list))).toEqual([true, false, true]);
  // `first` comes from the returned list and carries `favourite: true`, which makes this second
  // call a removal; the untouched record from `list` would be added again.
  if (first) await favourites.favourite(first, list);
  expect(marks(favourites.marked(list))).toEqual([false, false, false]);
});

it('tells the platform of a candidate’s favourite, and marks nothing that it refuses', async () => {
  const { favourites, addRemoveToFavouriteShift } = create(true);
  expect(marks(await favourites.favourite(facility(7, 1), list))).toEqual([true, false, true]);
  expect(addRemoveToFavouriteShift).toHaveBeenCalledWith(7, 'add');
  // A refusal must reach the caller as a rejection, so no marked list is handed out.
  addRemoveToFavouriteShift.mockReturnValue(throwError(() => new Error('Refused')));
  await expect(favourites.favourite(facility(8, 1), list)).rejects.toThrow();
});
