import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import type { FileResponse } from '@app/core/documents/file.service';
import { ApiPaths } from '@app/core/requests/api-paths';
import { recordOf, rowsOf } from '@app/core/requests/rows-of';
import { sessionState } from '@app/core/session/session-bound';
import { environment } from '@app/core/settings/environment';
import { map, type Observable, tap } from 'rxjs';
import { toFormData } from '../form-data';
import type { EmploymentHistoryRecord } from '../resume-builder/resume-records';
import type {
  ReferenceRecord,
  ReferenceSaveForm,
  ReferenceSourceDropdown,
} from './reference-records';

const backOffice = `${environment.apiVaskServiceUrl}/v1`;

/** The people who vouch for the candidate. */
@Service()
export class ReferenceService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  /** As their list shows them; none while that is on its way, or something was sent since. */
  readonly listed = sessionState<readonly ReferenceRecord[] | undefined>(() => undefined);

  getReferenceList(): Observable<ReferenceRecord[]> {
    this.listed.set(undefined);
    return this.http.get<ReferenceRecord[] | null>(this.references('list', 'CANDIDATE')).pipe(
      map(rowsOf),
      tap((records) => this.listed.set(records)),
    );
  }

  getReferenceMasterData(): Observable<ReferenceSourceDropdown> {
    const address = this.paths.candidateOf(backOffice, 'workhistory', 'withoutGap', 'dropdown');
    return this.http.get<Partial<ReferenceSourceDropdown> | null>(address).pipe(
      map(recordOf),
      map(({ employmentHistories = [], minMonthRefAlert = false }) => ({
        employmentHistories,
        minMonthRefAlert,
      })),
    );
  }

  /** The employment from which a reference is filled in. */
  getReferenceSourceDetails(
    employmentHistoryId: number | string,
  ): Observable<EmploymentHistoryRecord> {
    return this.http.get<EmploymentHistoryRecord>(
      this.paths.candidateOf(backOffice, 'workhistory', employmentHistoryId),
    );
  }

  /** Changes the reference of that id; without one, adds a reference. */
  saveReferenceDetails(
    form: ReferenceSaveForm,
    referenceId?: number | string | null,
  ): Observable<unknown> {
    this.listed.set(undefined);
    const address = this.references(...(referenceId ? [referenceId] : []));
    return this.http.post(address, toFormData({ ...form, dataUploadSource: 'CANDIDATE' }), {
      responseType: 'text',
    });
  }

  deleteReference(referenceId: number): Observable<unknown> {
    return this.http.delete(this.references(referenceId), { responseType: 'text' });
  }

  downloadReferenceDoc(referenceId: number, params?: HttpParams): Observable<FileResponse> {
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
