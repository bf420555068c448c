/*
 * Fetches the choices for searches, preferences and registration, and fits their job types to the
 * session. The lists of choices go through `SharedReplies.once` under a key made from the address,
 * and are adapted only after that, so what differs from call to call, such as the per-diem
 * setting, isn't stored with the shared reply. The states that match a preference are the
 * exception: they are asked for directly, as they depend on the whole set of choices.
 */
import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { JobType } from '@app/core/options';
import type { JobPreferenceRecord } from '@app/core/preference/job-preference';
import { idLists } from '@app/core/preference/job-preference-convert';
import { ApiPaths } from '@app/core/requests/api-paths';
import { quietOffline } from '@app/core/requests/http-params';
import { recordOf, rowsOf } from '@app/core/requests/rows-of';
import { SharedReplies } from '@app/core/requests/shared-replies';
import type { SelectOption } from '@app/core/select-option';
import { SessionStore } from '@app/core/session/session-store';
import { environment } from '@app/core/settings/environment';
import {
  inOrder,
  type JobPreferenceFilters,
  type JobSearchFilters,
  type OfferingFilters,
  type RegistrationFilters,
  toPreferenceFilters,
  withLocums,
  withPerDiem,
  withPerDiemStates,
  withStaff,
} from '@app/search/job-filters';
import { map, type Observable } from 'rxjs';

interface PreferenceFiltersOptions {
  /** Per diem stays a choice even where the agency has no per-diem screens. */
  readonly keepPerDiem?: boolean;
  /**
   * Part of the address and so of the key: the lists with and without weekends are kept as two
   * replies.
   */
  readonly shiftTypesWithWeekends?: boolean;
  /**
   * Sent with the request but not part of the key, so two calls that differ only in these share
   * one reply.
   */
  readonly params?: HttpParams;
}

/** The lists that searches and preferences are made from. Each is fetched once a session and shared. */
@Service()
export class JobFilterCalls {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly replies = inject(SharedReplies);
  private readonly session = inject(SessionStore);

  getJobPreferenceFilters({
    keepPerDiem = false,
    shiftTypesWithWeekends = true,
    params,
  }: PreferenceFiltersOptions = {}): Observable<JobPreferenceFilters> {
    const filter = this.paths.organization(
      environment.baseConst,
      ...['master', 'jobs', 'preference', 'filter'],
    );
    // Written into the address by hand because the address is also the key. Further `params` are
    // appended by HttpClient after this one.
    const address = `${filter}?shiftTypesWithWeekends=${shiftTypesWithWeekends}`;
    return this.replies
      .once(address, () => this.http.get<JobPreferenceFilters>(address, { params }))
      .pipe(
        map(recordOf),
        map((reply) => toPreferenceFilters(reply, keepPerDiem || this.session.isPRNEnabled())),
      );
  }

  /**
   * The job types are replaced in a copy, so the object that other callers share stays as it came.
   */
  getJobSearchFilters(params?: HttpParams): Observable<JobSearchFilters> {
    const address = this.paths.agencyWide('master', 'jobs', 'search', 'filter');
    return this.replies
      .once(address, () => this.http.get<JobSearchFilters>(address, { params }))
      .pipe(
        map(recordOf),
        map((reply) => ({
          ...reply,
          jobTypes: withStaff(reply.jobTypes, this.session.isPRNEnabled()),
        })),
      );
  }

  /**
   * `jobTypes` stands after the spread and therefore wins over the one that `withPerDiemStates`
   * passes on.
   */
  getRegistrationFiltersData(params?: HttpParams): Observable<RegistrationFilters> {
    const address = this.paths.organization(
      environment.baseConst_v3,
      ...['master', 'register', 'filter'],
    );
    return this.replies
      .once(address, () => this.http.get<RegistrationFilters>(address, { params }))
      .pipe(
        map(recordOf),
        map((reply) => ({
          ...withPerDiemStates(reply),
          jobTypes: withStaff(reply.jobTypes, this.session.isPRNEnabled()),
        })),
      );
  }

  /** What can be chosen within the given careers. */
  onSelectOffer(
    offeringIds: readonly SelectOption['value'][],
    { dropPerDiem = false } = {},
  ): Observable<OfferingFilters> {
    const address = this.paths.agencyWide('filter', 'professions', 'specialties');
    // The careers travel in the body, so the address alone would be the same for every choice.
    // Joined to it they tell the replies apart: careers 1 and 2 give a key that ends in "1,2",
    // while 2 and 1 make another.
    return this.replies
      .once(`${address} ${offeringIds.join()}`, () =>
        this.http.post<OfferingFilters>(address, { offeringIds }, quietOffline),
      )
      .pipe(
        map(recordOf),
        map((reply) => {
          // `dropPerDiem` outweighs the session: with it, per diem is off even where PRN is
          // enabled.
          const perDiem = !dropPerDiem && this.session.isPRNEnabled();
          const jobTypes = withStaff(withPerDiem(reply.jobTypes), perDiem);
          // Only the first career is handed to `withLocums`; with none chosen that is undefined.
          // `inOrder` comes last so that it sees the list as the other steps leave it.
          return { ...reply, jobTypes: inOrder(withLocums(jobTypes, offeringIds[0])) };
        }),
      );
  }

  /** The values of the states that have jobs for these choices; `jobTypeFromHome` replaces the job types. */
  getMatchingStates(
    preference: JobPreferenceRecord & { readonly jobTypeFromHome?: readonly JobType[] },
  ): Observable<readonly SelectOption['value'][]> {
    const { professionIds, specialtyIds, offeringIds, ...lists } = idLists(preference);
    // An empty `jobTypeFromHome` still replaces the preference's job types; only a missing one
    // falls back to them.
    const jobTypeIds = preference.jobTypeFromHome ?? lists.jobTypeIds;
    // Per diem among the types is enough to switch the address, even beside others: it then begins
    // with "prn" before "master", "state" and "filter".
    const service = jobTypeIds.includes(JobType.PerDiem) ? ['prn'] : [];
    const address = this.paths.agencyWide(...service, 'master', 'state', 'filter');
    const search = { professionIds, specialtyIds, jobTypeIds, offeringIds };
    // Not shared: each subscription posts again.
    return this.http
      .post<readonly SelectOption['value'][] | null>(address, search, quietOffline)
      .pipe(map(rowsOf));
  }
}
