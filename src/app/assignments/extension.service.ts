import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { apiPath, ApiPaths } from '@app/core/requests/api-paths';
import { isMissing } from '@app/core/requests/failures';
import { recordOf } from '@app/core/requests/rows-of';
import { environment } from '@app/core/settings/environment';
import { catchError, map, type Observable, of } from 'rxjs';
import type {
  ExtensionMasterData,
  ExtensionRequest,
  ReturnInterestRequest,
  StoredExtension,
} from './extension-records';

/** Staying longer on an assignment, and coming back after it. */
@Service()
export class ExtensionService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  getExtensionMasterData(jobId: number): Observable<Partial<ExtensionMasterData>> {
    const master = apiPath(environment.baseConst, 'mobile', 'master', 'assignments', jobId);
    return this.http
      .get<ExtensionMasterData | null>(apiPath(master, 'extensionrequest'))
      .pipe(map(recordOf));
  }

  saveExtension(
    jobId: number,
    request: ExtensionRequest,
  ): Observable<{ readonly id?: number } | null> {
    return this.http.post<{ id?: number } | null>(this.extension(jobId), request);
  }

  /** None before the first request, or after it was taken back. */
  getExtensionDetails(jobId: number): Observable<StoredExtension | null> {
    return this.http.get<StoredExtension | null>(this.extension(jobId)).pipe(
      catchError((error: unknown) => {
        if (isMissing(error)) return of(null);
        throw error;
      }),
    );
  }

  deleteExtensionRequest(jobId: number, extensionRequestId: number): Observable<unknown> {
    const address = apiPath(this.extension(jobId), extensionRequestId);
    return this.http.delete(address, { responseType: 'text' });
  }

  expressInterestInReturning(jobId: number, request: ReturnInterestRequest): Observable<unknown> {
    const { baseConst_v3 } = environment;
    const address = this.paths.candidate(baseConst_v3, 'assignments', jobId, 'interested');
    return this.http.post(address, request, { responseType: 'text' });
  }

  private extension(jobId: number): string {
    return this.paths.candidate(environment.baseConst, 'assignments', jobId, 'extensionrequest');
  }
}
