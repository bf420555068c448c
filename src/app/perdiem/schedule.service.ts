import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import type { AvailabilityEvent } from '@app/core/per-diem/per-diem-codes';
import { apiPath, ApiPaths } from '@app/core/requests/api-paths';
import { orFail } from '@app/core/requests/failures';
import { quietOffline } from '@app/core/requests/http-params';
import { recordOf, rowsOf, rowsWith, withDays } from '@app/core/requests/rows-of';
import { environment } from '@app/core/settings/environment';
import { map, type Observable } from 'rxjs';
import type {
  AvailabilityPeriod,
  AvailabilityRow,
  AvailabilitySummaryDay,
  SchedulePeriod,
  SchedulerDayListing,
  SchedulerPlottingDay,
  SchedulerSearchRequest,
  SchedulerShift,
} from './schedule-records';
import { meaningfulDays, withoutVoidShifts } from './schedule-rules';

const perDiem = environment.apiMobilePRNService_v1;

/** The candidate's schedule, and the days on which the candidate can work. */
@Service()
export class ScheduleService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  getSchedulerEvents(period: SchedulePeriod): Observable<SchedulerShift[]> {
    return this.http
      .post<SchedulerShift[] | null>(
        apiPath(perDiem, 'prn', 'shift', 'schedular', 'list'),
        {
          candidateId: this.paths.candidateId,
          ...period,
          fromMobile: true,
        },
        quietOffline,
      )
      .pipe(map(rowsOf), map(withDays('shiftDate', 'start', 'end')), map(withoutVoidShifts));
  }

  getSchedularPlotting(request: SchedulerSearchRequest): Observable<SchedulerPlottingDay[]> {
    return this.http
      .post<SchedulerPlottingDay[] | null>(
        this.paths.candidateOf(perDiem, 'scheduler', 'plotting'),
        request,
        quietOffline,
      )
      .pipe(map(rowsWith('startDate')), map(withDays('startDate', 'endDate')));
  }

  /** Everything on one day. */
  getSchedularListing(request: SchedulerSearchRequest): Observable<SchedulerDayListing> {
    return this.http
      .post<SchedulerDayListing | null>(
        this.paths.candidateOf(perDiem, 'scheduler', 'listing'),
        request,
        quietOffline,
      )
      .pipe(
        map(recordOf),
        map((listing) => ({
          ...listing,
          assignments: rowsOf(listing.assignments),
          myShifts: rowsOf(listing.myShifts),
          openShifts: rowsOf(listing.openShifts),
        })),
      );
  }

  /** The same days in an older form, which no screen shows. */
  getCandidateAvailabilities(period: AvailabilityPeriod): Observable<AvailabilityRow[]> {
    return this.http.post<AvailabilityRow[]>(
      this.availability('candidate', 'calendaravailabilities'),
      { candidateId: this.paths.candidateId, ...period },
    );
  }

  getAvailabilityEvents(period: AvailabilityPeriod): Observable<AvailabilitySummaryDay[]> {
    return this.http
      .post<AvailabilitySummaryDay[] | null>(
        this.availability('candidate', 'calendar-availabilities', 'summary'),
        { candidateId: this.paths.candidateId, ...period },
        quietOffline,
      )
      .pipe(map(rowsWith('date')), map(withDays('date')), map(meaningfulDays));
  }

  saveAvailabilityUnavailability(events: readonly AvailabilityEvent[]): Observable<unknown> {
    const address = this.availability('createcandidateavailabilityUnavailability');
    return orFail(this.http.post(address, events, { responseType: 'text' }));
  }

  /** Takes one shift type off a day on which the candidate is available. */
  deleteAvailability(
    day: { readonly shiftTypes: readonly [string]; readonly selectedDate: string },
    params?: HttpParams,
  ): Observable<unknown> {
    const address = this.availability('date', 'shift-types', 'candidate-availabilities');
    return this.http.delete(address, { params, body: day, responseType: 'text' });
  }

  /** `options`: `quietOffline` where the app does it by itself. */
  deleteUnAvailability(
    unavailabilityIds: readonly number[],
    options: Partial<typeof quietOffline> = {},
  ): Observable<unknown> {
    const address = this.availability('remove');
    return this.http.post(address, unavailabilityIds, { ...options, responseType: 'text' });
  }

  private availability(...segments: string[]): string {
    return apiPath(perDiem, 'candidateavailability', ...segments);
  }
}
