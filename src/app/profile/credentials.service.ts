import { HttpClient, type HttpParams, type HttpResponse } from '@angular/common/http';
import { Service, inject, linkedSignal } from '@angular/core';
import { type Observable, map, tap } from 'rxjs';
import { ApiPaths, apiPath } from '@app/core/api-paths';
import { formatDate, getDate } from '@app/core/calculations';
import { environment } from '@app/core/environment';
import { SessionStore } from '@app/core/session-store';
import type { CredentialDropdown, CredentialRecord, LicenseRecord } from './credential-records';

const backOffice = `${environment.apiVaskServiceUrl}/v1`;

/** The candidate's certificates, credentials and licences, and the documents that prove them. */
@Service()
export class CredentialsService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly credentials = linkedSignal({
    source: inject(SessionStore).endedSessions,
    computation: (): readonly CredentialRecord[] => [],
  });

  /** As last fetched. */
  readonly credentialsCertificatesList = this.credentials.asReadonly();

  getCredentialsCertificationList(): Observable<readonly CredentialRecord[]> {
    const address = this.compliance('credentialsAndCertificates');
    return this.http.get<(Partial<CredentialRecord> & { id: number })[]>(address).pipe(
      map((records) => records.map(normalized)),
      tap((records) => this.credentials.set(records)),
    );
  }

  getCertificatesCredentialsDropdown(): Observable<CredentialDropdown> {
    return this.http.get<CredentialDropdown>(this.compliance('dropdown'));
  }

  saveCredentialsCertificationDetails(
    form: FormData,
    isCertificate: boolean,
    id?: number | null,
  ): Observable<CredentialRecord> {
    const address = this.compliance(kind(isCertificate), ...(id ? [id] : []));
    return this.http.post<CredentialRecord>(address, form);
  }

  saveDocument(form: FormData, record: CredentialRecord): Observable<unknown> {
    return this.http.post(this.documents(record), form);
  }

  downloadCertificateDoc(documentId: number, params?: HttpParams): Observable<HttpResponse<Blob>> {
    return this.download(
      this.paths.candidateOf(backOffice, 'document', documentId, 'download'),
      params,
    );
  }

  deleteCertificationDoc(
    record: CredentialRecord,
    documentId: number,
    params?: HttpParams,
  ): Observable<unknown> {
    return this.http.delete(apiPath(this.documents(record), documentId, 'delete'), { params });
  }

  /** The reply's `id` is the address at which the assessment is taken. */
  centificateProphecyRedirection(certificateId: number): Observable<{ readonly id: string }> {
    const { agencyId, candidateId } = this.paths;
    const agency = apiPath(`${environment.apiProphecyServiceUrl}/v1`, 'agencies', agencyId);
    return this.http.get<{ id: string }>(
      apiPath(agency, 'prophecy', 'candidates', candidateId, 'certificates', certificateId, 'auth'),
    );
  }

  getLicenseList(): Observable<LicenseRecord[]> {
    return this.http.get<LicenseRecord[]>(this.compliance('licenses'));
  }

  /** The form of a known licence names it as `candidateProfLicenseId`. */
  saveLicenseList(form: FormData): Observable<unknown> {
    const isKnown = Boolean(form.get('candidateProfLicenseId'));
    return this.http.post(this.compliance('licenses', ...(isKnown ? ['update'] : [])), form);
  }

  deleteLicenseList(candidateProfLicenseId: number, params?: HttpParams): Observable<unknown> {
    return this.http.delete(this.compliance('licenses', candidateProfLicenseId), { params });
  }

  saveLicensesDocument(form: FormData, candidateProfLicenseId: number): Observable<unknown> {
    return this.http.post(this.licenseDocuments(candidateProfLicenseId), form);
  }

  downloadLicensesDoc(
    candidateProfLicenseId: number,
    documentId: number,
    params?: HttpParams,
  ): Observable<HttpResponse<Blob>> {
    const documents = this.licenseDocuments(candidateProfLicenseId);
    return this.download(apiPath(documents, documentId, 'download'), params);
  }

  deleteLicensesDoc(
    candidateProfLicenseId: number,
    documentId: number,
    params?: HttpParams,
  ): Observable<unknown> {
    const documents = this.licenseDocuments(candidateProfLicenseId);
    return this.http.delete(apiPath(documents, documentId, 'delete'), { params });
  }

  private download(address: string, params?: HttpParams): Observable<HttpResponse<Blob>> {
    return this.http.get(address, { params, observe: 'response', responseType: 'blob' });
  }

  private compliance(...segments: (string | number)[]): string {
    return this.paths.agencyCandidate(backOffice, 'compliance', ...segments);
  }

  private documents({ certificate, id }: CredentialRecord): string {
    return this.paths.agencyCandidate(backOffice, kind(certificate), id, 'documents');
  }

  private licenseDocuments(candidateProfLicenseId: number): string {
    return this.paths.agencyCandidate(
      backOffice,
      ...['licenses', candidateProfLicenseId, 'documents'],
    );
  }
}

function kind(isCertificate: boolean): string {
  return isCertificate ? 'certificates' : 'credentials';
}

/** The platform leaves out empty document lists and adds a time to the day. */
function normalized(record: Partial<CredentialRecord>): CredentialRecord {
  return {
    ...(record as CredentialRecord),
    documents: record.documents ?? [],
    expirationDate: formatDate(getDate(record.expirationDate)),
  };
}
