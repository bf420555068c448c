import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { ApiPaths } from '@app/core/requests/api-paths';
import { quietOffline } from '@app/core/requests/http-params';
import { rowsOf } from '@app/core/requests/rows-of';
import { sessionState } from '@app/core/session/session-bound';
import { environment } from '@app/core/settings/environment';
import type { PerDiemFacility, PreferredClientCompliance } from '@app/search/facility-records';
import { map, type Observable } from 'rxjs';

const perDiem = environment.apiMobilePRNService_v1;

/** Rows of a page of the candidate's own facilities. */
export const FACILITIES_AT_ONCE = 50;

/** The candidate's own facilities, and how the schedule is shown. */
@Service()
export class PerDiemService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly weekView = sessionState(() => false);

  /** The schedule shows its week view: the floating button hides. */
  get openWeekView(): boolean {
    return this.weekView();
  }
  set openWeekView(value: boolean) {
    this.weekView.set(value);
  }

  getPerdiemFacilities(
    segment: 'unlocked' | 'locked',
    start: number,
  ): Observable<readonly PerDiemFacility[]> {
    return this.http
      .post<PerDiemFacility[] | null>(
        this.paths.candidateOf(perDiem, 'facilities'),
        {
          facilityType: segment.toUpperCase(),
          paginationSortingDto: {
            start,
            maxRowsToFetch: FACILITIES_AT_ONCE,
            sortField: 'startDate',
            sortOrder: -1,
          },
        },
        quietOffline,
      )
      .pipe(map(rowsOf));
  }

  /** The facilities at which the candidate is cleared, or those at which something is missing. */
  getPendingAprprovedList(fileComplete: boolean): Observable<PreferredClientCompliance[]> {
    const address = this.paths.candidateOf(perDiem, 'compliance', 'preferedclients');
    const params = { fileComplete, includeOnlyDisplayMobileCompliance: true };
    return this.http.get<PreferredClientCompliance[]>(address, { params }).pipe(map(rowsOf));
  }
}
