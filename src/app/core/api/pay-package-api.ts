import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { forkJoin, map, type Observable } from 'rxjs';
import { apiPath, ApiPaths } from '../requests/api-paths';
import { neededRecord } from '../requests/rows-of';
import { SharedReplies } from '../requests/shared-replies';
import { environment } from '../settings/environment';
import type {
  CandidatePayPackageOptions,
  CandidatePayPackagePreference,
  CandidatePayPackageRequest,
  PayPackageSettings,
} from './pay-package-records';

const payPackage = apiPath(environment.baseConst_v1, 'candidatepaypackage');

/** The candidate's standing pay package settings. */
@Service()
export class PayPackageApi {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly replies = inject(SharedReplies);

  /** Fetched once a session. */
  getCandidatePayPackage(params?: HttpParams): Observable<CandidatePayPackageOptions> {
    return this.replies.once(payPackage, () =>
      this.http.get<CandidatePayPackageOptions>(payPackage, { params }).pipe(map(neededRecord)),
    );
  }

  /** None while the candidate has never saved any, which the platform may also say with an empty record. */
  getCandidatePayPackageDetails(
    params?: HttpParams,
  ): Observable<CandidatePayPackagePreference | null> {
    const address = this.paths.candidateOf(payPackage, 'details');
    return this.http
      .get<CandidatePayPackagePreference | null>(address, { params })
      .pipe(map((saved) => (saved && Object.keys(saved).length > 0 ? saved : null)));
  }

  /** Both together; who has never saved any begins with none. */
  getSettings(): Observable<PayPackageSettings> {
    const { candidateId = 0 } = this.paths;
    const first = { dealSheetHousingTypeId: null, travelAmount: 0, autoSubmittal: false };
    return forkJoin([this.getCandidatePayPackage(), this.getCandidatePayPackageDetails()]).pipe(
      map(([candidatePayPackageData, saved]) => ({
        candidatePayPackageData,
        candidatePayPackageDetails: saved ?? { ...first, candidateId, benefitIds: [] },
        isFinalDealSheet: saved?.finalDealSheet ?? false,
      })),
    );
  }

  /** The id of the saved settings, if there are any, goes with the request that replaces them. */
  submitCandidatePayPackage(
    request: CandidatePayPackageRequest,
    payPackageId?: number,
    params?: HttpParams,
  ): Observable<CandidatePayPackagePreference> {
    return this.save(request, payPackageId, [], params);
  }

  /** The same from the filter of automatic applications. */
  submitCandidatePayPackageSubmittal(
    request: CandidatePayPackageRequest,
    payPackageId?: number,
    params?: HttpParams,
  ): Observable<CandidatePayPackagePreference> {
    return this.save(request, payPackageId, ['submittal'], params);
  }

  private save(
    body: CandidatePayPackageRequest,
    id: number | undefined,
    segments: readonly string[],
    params?: HttpParams,
  ): Observable<CandidatePayPackagePreference> {
    const base = id ? apiPath(payPackage, id) : payPackage;
    const address = this.paths.candidateOf(base, ...segments);
    return this.http.request<CandidatePayPackagePreference>(id ? 'PUT' : 'POST', address, {
      body,
      params,
    });
  }
}
