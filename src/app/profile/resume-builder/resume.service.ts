import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { ApiPaths } from '@app/core/requests/api-paths';
import { quietOffline } from '@app/core/requests/http-params';
import { recordOf, rowsOf } from '@app/core/requests/rows-of';
import { sessionState } from '@app/core/session/session-bound';
import { environment } from '@app/core/settings/environment';
import { map, type Observable, tap } from 'rxjs';
import type {
  EducationRecord,
  EmploymentHistoryListRequest,
  EmploymentHistoryRecord,
} from './resume-records';

const backOffice = `${environment.apiVaskServiceUrl}/v1`;

/** The candidate's schools and employments. */
@Service()
export class ResumeService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  /** As their lists show them; none while one is on its way, or something was sent since. */
  readonly schools = sessionState<readonly EducationRecord[] | undefined>(() => undefined);
  readonly employments = sessionState<readonly EmploymentHistoryRecord[] | undefined>(
    () => undefined,
  );

  getEducationList(): Observable<EducationRecord[]> {
    this.schools.set(undefined);
    return this.http.get<EducationRecord[] | null>(this.education('list', 'CANDIDATE')).pipe(
      map(rowsOf),
      tap((schools) => this.schools.set(schools)),
    );
  }

  saveEducationList(record: EducationRecord): Observable<unknown> {
    this.schools.set(undefined);
    return record.educationId
      ? this.http.put(this.education(record.educationId), record, { responseType: 'text' })
      : this.http.post(this.education(), record, { responseType: 'text' });
  }

  deleteEducationList(educationId: number): Observable<unknown> {
    return this.http.delete(this.education(educationId), { responseType: 'text' });
  }

  /** Newest last day first. */
  getEmploymentHistoryDetails(): Observable<EmploymentHistoryRecord[]> {
    this.employments.set(undefined);
    const request: EmploymentHistoryListRequest = {
      candidateId: this.paths.candidateId,
      dataUploadSource: 'CANDIDATE',
      pagingSortingDetails: { sortField: 'employedToDate', sortOrder: -1 },
    };
    return this.http
      .post<{ employmentHistory?: EmploymentHistoryRecord[] } | null>(
        this.employment('list'),
        request,
        quietOffline,
      )
      .pipe(
        map((reply) => rowsOf(recordOf(reply).employmentHistory)),
        tap((employments) => this.employments.set(employments)),
      );
  }

  /** The reply's `employedToDate` is the last day of the employment that precedes the saved one. */
  saveEmploymentHistory(
    record: EmploymentHistoryRecord,
  ): Observable<EmploymentHistoryRecord | null> {
    this.employments.set(undefined);
    return record.id
      ? this.http.put<EmploymentHistoryRecord | null>(this.employment(record.id), record)
      : this.http.post<EmploymentHistoryRecord | null>(this.employment(), record);
  }

  deleteEmploymentHistory(id: number): Observable<unknown> {
    return this.http.delete(this.employment(id, 'CANDIDATE'), { responseType: 'text' });
  }

  private education(...segments: (string | number)[]): string {
    return this.paths.candidateOf(backOffice, 'education', ...segments);
  }

  private employment(...segments: (string | number)[]): string {
    return this.paths.candidateOf(backOffice, 'workhistory', ...segments);
  }
}
