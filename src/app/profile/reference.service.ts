import { HttpClient, type HttpParams, type HttpResponse } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiPaths } from '@app/core/api-paths';
import { environment } from '@app/core/environment';
import type { ReferenceRecord, ReferenceSourceDropdown } from './reference-records';
import type { EmploymentHistoryRecord } from './resume-records';

const backOffice = `${environment.apiVaskServiceUrl}/v1`;

/** The people who vouch for the candidate. */
@Service()
export class ReferenceService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  getReferenceList(): Observable<ReferenceRecord[]> {
    return this.http.get<ReferenceRecord[]>(this.references('list', 'CANDIDATE'));
  }

  getReferenceMasterData(): Observable<ReferenceSourceDropdown> {
    return this.http.get<ReferenceSourceDropdown>(
      this.paths.candidateOf(backOffice, 'workhistory', 'withoutGap', 'dropdown'),
    );
  }

  /** The employment from which a reference is filled in. */
  getReferenceSourceDetails(employmentHistoryId: number): Observable<EmploymentHistoryRecord> {
    return this.http.get<EmploymentHistoryRecord>(
      this.paths.candidateOf(backOffice, 'workhistory', employmentHistoryId),
    );
  }

  saveReferenceDetails(form: FormData, referenceId?: number | null): Observable<unknown> {
    return this.http.post(this.references(...(referenceId ? [referenceId] : [])), form);
  }

  deleteReference(referenceId: number, params?: HttpParams): Observable<unknown> {
    return this.http.delete(this.references(referenceId), { params });
  }

  downloadReferenceDoc(referenceId: number, params?: HttpParams): Observable<HttpResponse<Blob>> {
    return this.http.get(this.references(referenceId, 'download'), {
      params,
      observe: 'response',
      responseType: 'blob',
    });
  }

  private references(...segments: (string | number)[]): string {
    return this.paths.candidateOf(backOffice, 'reference', ...segments);
  }
}
