/*
 * Builds the addresses for requests about facilities and per-diem preferences, sends them, and
 * evens out several of the replies. Methods that serve visitors too ask the session who is there
 * and take either the candidate's address or the organization's; those that go straight to
 * `candidateOf` have no such second way. Saving and reading this device's preference are tied
 * together through `saving`: a save leaves its pending reply there, and a read waits for it before
 * asking the platform. Requests go out on subscription, and each new subscription sends another.
 */
import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import type { ClientListOption } from '@app/core/hand-over';
import { JobType } from '@app/core/options';
import type { SortingDto } from '@app/core/preference/job-preference';
import { apiPath, ApiPaths } from '@app/core/requests/api-paths';
import { quietOffline } from '@app/core/requests/http-params';
import { recordOf, rowsOf, rowsWith } from '@app/core/requests/rows-of';
import { sessionState } from '@app/core/session/session-bound';
import { SessionStore } from '@app/core/session/session-store';
import { environment } from '@app/core/settings/environment';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { defer, firstValueFrom, map, type Observable, switchMap } from 'rxjs';
import type {
  ClientShiftCount,
  ClientShiftSearchRequest,
  ClientShiftSummary,
  DeviceShiftPreference,
  FacilityDetails,
  ShiftPreferenceMasterData,
} from './facility-records';

const perDiem = environment.apiMobilePRNService_v1;
const search = environment.apiMobilePRNService_v2;

/**
 * Spread beneath the reply, so that a list which the reply leaves out is empty instead of
 * undefined.
 */
const noChoices: ShiftPreferenceMasterData = {
  offerings: [],
  professions: [],
  specialties: [],
  prnClientStates: [],
  orgStates: [],
  jobTypes: [],
  shifts: [],
  charting: [],
  candidateJobAlertSchedulerFrequencies: [],
};
const facilitiesOf = rowsWith<ClientShiftSummary>('clientId');

/** Facilities with open shifts, for visitors and candidates, and what a device looks for among them. */
@Service()
export class FacilityService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly session = inject(SessionStore);
  private readonly platform = inject(PlatformInfo);

  /** Who comes from the filter asks for it while it may still be on its way. */
  private readonly saving = sessionState((): Promise<unknown> => Promise.resolve());

  getShiftList(request: ClientShiftSearchRequest): Observable<readonly ClientShiftSummary[]> {
    // The session is asked when the method is called, not on subscription: an observable kept
    // across a sign-in still goes to the address chosen before.
    const address = this.session.isUserLoggedIn()
      ? this.paths.candidateOf(search, 'clientshifts')
      : this.paths.organization(search, 'shifts');
    return this.http
      .post<readonly ClientShiftSummary[] | null>(address, request, quietOffline)
      .pipe(map(facilitiesOf));
  }

  getShifCount(request: ClientShiftSearchRequest): Observable<ClientShiftCount> {
    const address = this.session.isUserLoggedIn()
      ? this.paths.candidateOf(search, 'clientshifts', 'count')
      : this.paths.organization(search, 'shifts', 'count');
    // A reply without a count is taken as 0, so callers can rely on a number.
    return this.http
      .post<Partial<ClientShiftCount> | null>(address, request, quietOffline)
      .pipe(map((reply) => ({ prnCount: recordOf(reply).prnCount ?? 0 })));
  }

  getShiftPreferenceFilters(): Observable<ShiftPreferenceMasterData> {
    const address = this.paths.organization(perDiem, 'master', 'shifts', 'preference', 'filter');
    // The order of the spreads matters: defaults first, then the reply, then the two derived
    // lists. `orgStates` repeats `prnClientStates`, and an offering whose `jobTypeIds` is missing
    // or empty is dropped, as no job type could be chosen for it.
    return this.http.get<Omit<ShiftPreferenceMasterData, 'orgStates'> | null>(address).pipe(
      map(recordOf),
      map((data) => ({
        ...noChoices,
        ...data,
        orgStates: data.prnClientStates ?? [],
        offerings: (data.offerings ?? []).filter((each) => each.jobTypeIds?.length),
      })),
    );
  }

  searchClientByName(clientPartialName: string): Observable<readonly ClientListOption[]> {
    const address = this.paths.organization(environment.baseConst_v1, 'clients');
    return this.http
      .post<readonly ClientListOption[] | null>(address, { clientPartialName })
      .pipe(map(rowsOf));
  }

  getShiftDetail(
    clientId: number,
    professionId: number,
    specialtyId: number,
  ): Observable<ClientShiftSummary> {
    // Built for a candidate whatever the session says, unlike the address in
    // `getPerDiemShiftDetail`, which has a form for visitors too.
    const facility = this.paths.candidateOf(
      perDiem,
      ...career(clientId, professionId, specialtyId),
    );
    return this.http.get<ClientShiftSummary>(apiPath(facility, 'clientshifts'));
  }

  getPerDiemShiftDetail(
    clientId: number,
    professionId: number,
    specialtyId: number,
  ): Observable<FacilityDetails> {
    const segments = career(clientId, professionId, specialtyId);
    const facility = this.session.isUserLoggedIn()
      ? this.paths.candidateOf(perDiem, ...segments)
      : this.paths.organization(perDiem, ...segments);
    return this.http.get<FacilityDetails>(apiPath(facility, 'details', 'clientshifts'));
  }

  /** No screen lists them yet. */
  getFavouriteShift(paginationSortingDto: SortingDto): Observable<readonly ClientShiftSummary[]> {
    const address = this.paths.candidateOf(perDiem, 'favoriteclients', 'shifts');
    return this.http
      .post<readonly ClientShiftSummary[] | null>(address, { paginationSortingDto })
      .pipe(map(facilitiesOf));
  }

  addRemoveToFavouriteShift(clientId: number, action: 'add' | 'remove'): Observable<unknown> {
    const address = this.paths.candidateOf(perDiem, 'client', clientId, 'favorite', action);
    // Adding is a GET and removing a DELETE on addresses that differ in their last segment. Both
    // take the reply as text, so a body that isn't JSON doesn't turn a success into an error.
    return action === 'add'
      ? this.http.get(address, { responseType: 'text' })
      : this.http.delete(address, { responseType: 'text' });
  }

  /** Refused with status 409 when the candidate's profession or specialty doesn't fit the facility. */
  unlockShift(clientId: number, specialtyId: number, params?: HttpParams): Observable<unknown> {
    const unlock = this.paths.candidateOf(apiPath(perDiem, 'prn', 'shift', 'unlock'));
    // For client 31 and specialty 12 the address ends in the segments client, 31, specialty, 12.
    const address = apiPath(unlock, 'client', clientId, 'specialty', specialtyId);
    return this.http.get(address, { params, responseType: 'text' });
  }

  /** Removes the candidate from the facility, with the file kept for it. */
  withdrawApplication(candidateClientId: number, params?: HttpParams): Observable<unknown> {
    const address = this.paths.candidateOf(perDiem, 'preferredClients', candidateClientId);
    return this.http.delete(address, { params, responseType: 'text' });
  }

  /** Replaces what this device looks for; sent for the candidate or, signed out, for the device alone. */
  setShiftNotificationStatus(
    preference: DeviceShiftPreference,
    deviceId: string,
  ): Observable<DeviceShiftPreference | null> {
    // With `defer`, neither the address is chosen nor anything sent before somebody subscribes.
    // `firstValueFrom` then subscribes to the request itself, so one POST serves both the caller
    // and `saving`; in return, a caller who unsubscribes no longer cancels it.
    return defer(() => {
      const address = this.devicePreference(deviceId);
      const reply = firstValueFrom(
        this.http.post<DeviceShiftPreference | null>(address, preference),
      );
      // Only the copy kept for readers swallows a failure. A later read therefore goes ahead after
      // a failed save, while the caller of this save still gets the error through `reply`.
      this.saving.set(reply.catch(() => undefined));
      return reply;
    }).pipe(map((saved) => saved && this.withOfferedJobTypes(saved)));
  }

  getSelectedShiftPreferenceList(): Observable<DeviceShiftPreference | null> {
    // `saving` is read on subscription, so a save begun before that moment is waited for, and the
    // read can't overtake it and bring back the old preference. The address is built only after
    // the wait and the device id, by the session as it is then.
    return defer(() => this.saving().then(() => this.platform.getDeviceId())).pipe(
      switchMap((deviceId) =>
        this.http.get<DeviceShiftPreference | null>(this.devicePreference(deviceId)),
      ),
    );
  }

  /** What the candidate looks for, saved on whichever device. */
  getSelectedShiftPreferenceWithoutDeviceID(): Observable<DeviceShiftPreference | null> {
    return this.http.get<DeviceShiftPreference | null>(
      this.paths.candidateOf(perDiem, 'shift', 'preferences'),
    );
  }

  /** Gives this device a preference that the candidate has elsewhere. */
  alternatePRNShift(deviceId: string): Observable<DeviceShiftPreference | null> {
    // The body is empty because the address already names the candidate and the device.
    return this.http.patch<DeviceShiftPreference | null>(
      this.paths.candidateOf(perDiem, 'devices', deviceId, 'shift', 'preferences'),
      {},
    );
  }

  /**
   * Used for both saving and reading, so that the two meet at the same address as long as the
   * session state and the device id stay the same.
   */
  private devicePreference(deviceId: string): string {
    const segments = ['devices', deviceId, 'shift', 'preferences'];
    return this.session.isUserLoggedIn()
      ? this.paths.candidateOf(perDiem, ...segments)
      : this.paths.organization(perDiem, ...segments);
  }

  private withOfferedJobTypes(preference: DeviceShiftPreference): DeviceShiftPreference {
    // A reply without `jobTypes` passes unchanged, as does every reply while per diem is enabled
    // for the session. Otherwise the per-diem type is filtered out into a copy, and the record
    // received stays as it was.
    if (!preference.jobTypes || this.session.isPRNEnabled()) return preference;
    const jobTypes = preference.jobTypes.filter((each) => each.value !== JobType.PerDiem);
    return { ...preference, jobTypes };
  }
}

/**
 * Names and ids alternate in the order of the path: `career(31, 4, 12)` gives
 * clients/31/professions/4/specialties/12. Swapped arguments would go unnoticed by the compiler,
 * as all three are numbers.
 */
function career(clientId: number, professionId: number, specialtyId: number) {
  return ['clients', clientId, 'professions', professionId, 'specialties', specialtyId];
}
