import { inject, Service, signal } from '@angular/core';
import { SortField } from '@app/core/options';
import { SessionStore } from '@app/core/session/session-store';
import { FacilityService } from '@app/search/facility.service';
import type { ClientShiftSearchRequest, ClientShiftSummary } from '@app/search/facility-records';
import { type Page, PAGE_SIZE, PagedList } from '@app/ui/list/paged-list';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { getBodyWithPreferences } from '../job-search-calls';
import type { JobListSearch } from './job-list';

/** The facilities with open per-diem shifts, and their number. */
@Service({ autoProvided: false })
export class FacilityList {
  private readonly facilities = inject(FacilityService);
  private readonly session = inject(SessionStore);

  readonly page = new PagedList<ClientShiftSummary>();
  readonly prnCount = signal<number | undefined>(undefined);

  private counting?: Promise<number> | undefined;

  getShiftsCountAndData(search: JobListSearch): void {
    this.prnCount.set(undefined);
    this.counting = undefined;
    void this.page.start((start) => this.getShifts(search, start));
  }

  private getShifts(search: JobListSearch, start: number): Observable<Page<ClientShiftSummary>> {
    const body = this.shiftReqBody(search, start);
    const total = this.count(body);
    // When the page fails too, nobody asks for the number any more.
    total.catch(() => undefined);
    return this.facilities
      .getShiftList({ ...body, otherJobTypesRequired: true })
      .pipe(map((rows) => ({ rows, total })));
  }

  private shiftReqBody(search: JobListSearch, start: number): ClientShiftSearchRequest {
    const query = { ...search, start, maxRows: PAGE_SIZE, jobType: null };
    const { sortingDto, ...criteria } = getBodyWithPreferences(search.preference, query);
    const nearestFirst: readonly SortField[] = [SortField.ClosestToHome, SortField.AllFacilities];
    return {
      ...criteria,
      // The service of the shifts has a name of its own for the day.
      shiftDate: criteria.jobStartDate ?? null,
      candidateJobAlertPreferenceId: search.alertPreferenceId ?? null,
      consolidateJobs: true,
      includePreferredClients: search.alertPreferenceId !== undefined,
      paginationSortingDto: {
        ...sortingDto,
        sortOrder: nearestFirst.includes(search.sortField) ? 1 : -1,
      },
      ...(this.session.isUserLoggedIn() && { excludeDisplayMobileCompliance: true }),
    };
  }

  private count(body: ClientShiftSearchRequest): Promise<number> {
    if (this.counting) return this.counting;
    const counting = firstValueFrom(this.facilities.getShifCount(body)).then((reply) => {
      if (this.counting === counting) this.prnCount.set(reply.prnCount);
      return reply.prnCount;
    });
    counting.catch(() => {
      if (this.counting === counting) this.counting = undefined;
    });
    this.counting = counting;
    return counting;
  }
}
