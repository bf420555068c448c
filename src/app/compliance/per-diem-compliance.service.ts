import { HttpClient, HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import { apiPath, ApiPaths } from '@app/core/requests/api-paths';
import { recordOf, rowsOf, rowsWith } from '@app/core/requests/rows-of';
import { environment } from '@app/core/settings/environment';
import type { PreferredClientCompliance } from '@app/search/facility-records';
import { map, type Observable } from 'rxjs';
import { type PrnComplianceDocRef, prnComplianceDocRef, uploadIds } from './compliance-doc-ref';
import type { ComplianceItem, ComplianceList } from './compliance-list';

const perDiem = environment.apiMobilePRNService_v1;
const perDiem_v2 = environment.apiMobilePRNService_v2;

/** The candidate's compliance file for per-diem work: of the agency and of each facility. */
@Service()
export class PerDiemComplianceService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  getComplienceList(): Observable<PreferredClientCompliance[]> {
    const params = { includeOnlyDisplayMobileCompliance: true };
    const address = this.file(perDiem, 'preferedclients');
    return this.http
      .get<PreferredClientCompliance[] | null>(address, { params })
      .pipe(map(rowsWith<PreferredClientCompliance>('clientId')));
  }

  /** Of one facility, or of all. */
  getComplienceListV2(clientId?: number): Observable<PreferredClientCompliance[]> {
    let params = new HttpParams().set('displayMobileCompliance', true);
    if (clientId !== undefined) params = params.set('clientId', clientId);
    const address = this.file(perDiem_v2, 'preferedclients');
    return this.http
      .get<PreferredClientCompliance[] | null>(address, { params })
      .pipe(map(rowsWith<PreferredClientCompliance>('clientId')));
  }

  getComplienceFilterList(
    facility: Pick<PreferredClientCompliance, 'clientId' | 'specialtyId'>,
  ): Observable<ComplianceList> {
    const { clientId, specialtyId } = facility;
    return this.http
      .get<ComplianceList | null>(
        this.file(perDiem_v2, 'client', clientId, 'specialty', specialtyId),
      )
      .pipe(map(recordOf));
  }

  getcompanyComplience(): Observable<ComplianceList> {
    return this.http.get<ComplianceList | null>(this.file(perDiem)).pipe(map(recordOf));
  }

  getGeneralCompliance(): Observable<ComplianceList> {
    return this.http.get<ComplianceList | null>(this.file(perDiem, 'general')).pipe(map(recordOf));
  }

  getExpireComplience(): Observable<readonly ComplianceItem[]> {
    const address = this.file(environment.baseConst_v1, 'expiredexpiring');
    return this.http
      .get<{ expiredExpiringList?: ComplianceItem[] } | null>(address)
      .pipe(map((reply) => rowsOf(recordOf(reply).expiredExpiringList)));
  }

  /** Has the back office bring the candidate's items up to date. */
  updateCandCompliance(): Observable<unknown> {
    const candidate = this.paths.agencyCandidate(`${environment.apiVaskServiceUrl}/v1`);
    return this.http.get(apiPath(candidate, 'updatenewcompliances'), { responseType: 'text' });
  }

  saveCommittedDatePrn(item: ComplianceItem, expiredExpiring = false): Observable<unknown> {
    const committedDate = formatDate(item.committedDate);
    return this.http.put(
      this.item(docRef(item), 'committeddate'),
      { committedDate },
      { params: { updateNote: false, expiredExpiring }, responseType: 'text' },
    );
  }

  deleteCommittedDatePrn(item: ComplianceItem): Observable<unknown> {
    return this.http.delete(this.item(docRef(item), 'committeddate'), { responseType: 'text' });
  }

  complianceMarkCompletePrn(item: ComplianceItem): Observable<unknown> {
    return this.http.put(this.item(docRef(item), 'completed'), null, { responseType: 'text' });
  }

  /** Adds the item's ids to the form. */
  uploadComplianceDocPrn(
    form: FormData,
    item: ComplianceItem,
    params?: HttpParams,
  ): Observable<{ readonly id?: number } | null> {
    const ref = docRef(item);
    for (const [name, id] of Object.entries(uploadIds(item, ref))) {
      if (id != null) form.set(name, String(id));
    }
    return this.http.post<{ id?: number } | null>(this.item(ref, 'upload'), form, { params });
  }

  private file(base: string, ...segments: (string | number)[]): string {
    return this.paths.candidateOf(base, 'compliance', ...segments);
  }

  private item({ type, id }: PrnComplianceDocRef, action: string): string {
    return apiPath(this.paths.candidateOf(perDiem, type, id), action);
  }
}

function docRef(item: ComplianceItem): PrnComplianceDocRef {
  const ref = prnComplianceDocRef(item);
  if (!ref) throw new Error(`The compliance item "${item.label}" has no id.`);
  return ref;
}
