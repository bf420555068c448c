import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import type { FileResponse } from '@app/core/documents/file.service';
import { apiPath, ApiPaths } from '@app/core/requests/api-paths';
import { recordOf, rowsWith } from '@app/core/requests/rows-of';
import { sessionState } from '@app/core/session/session-bound';
import { environment } from '@app/core/settings/environment';
import { map, type Observable, tap } from 'rxjs';
import { toFormData } from '../form-data';
import { toDay } from '../typed-values';
import type {
  CredentialDocumentForm,
  CredentialDropdown,
  CredentialRecord,
  CredentialSaveForm,
  LicenseDocumentForm,
  LicenseRecord,
  LicenseSaveForm,
} from './credential-records';

const backOffice = `${environment.apiVaskServiceUrl}/v1`;

/** The candidate's certificates, credentials and licences, and the documents that prove them. */
@Service()
export class CredentialsService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  /** As last fetched. */
  readonly credentialsCertificatesList = sessionState((): readonly CredentialRecord[] => []);

  getCredentialsCertificationList(): Observable<readonly CredentialRecord[]> {
    const address = this.compliance('credentialsAndCertificates');
    return this.http.get<Partial<CredentialRecord>[] | null>(address).pipe(
      map(rowsWith<Partial<CredentialRecord>>('id')),
      map((records) => records.map(normalized)),
      tap((records) => this.credentialsCertificatesList.set(records)),
    );
  }

  getCertificatesCredentialsDropdown(): Observable<CredentialDropdown> {
    return this.http.get<CredentialDropdown | null>(this.compliance('dropdown')).pipe(
      map(recordOf),
      map((dropdown) => ({
        vaskDocumentTypeId: null,
        certificatesAndCredentials: [],
        ...dropdown,
      })),
    );
  }

  /** Changes the record of that id; without one, adds a record. */
  saveCredentialsCertificationDetails(
    form: CredentialSaveForm,
    isCertificate: boolean,
    id?: number | null,
  ): Observable<unknown> {
    const address = this.compliance(kind(isCertificate), ...(id ? [id] : []));
    return this.http.post(address, toFormData(form), { responseType: 'text' });
  }

  saveDocument(form: CredentialDocumentForm, record: CredentialRecord): Observable<unknown> {
    return this.http.post(this.documents(record), toFormData(form), { responseType: 'text' });
  }

  downloadCertificateDoc(documentId: number, params?: HttpParams): Observable<FileResponse> {
    return this.download(
      this.paths.candidateOf(backOffice, 'document', documentId, 'download'),
      params,
    );
  }

  deleteCertificationDoc(record: CredentialRecord, documentId: number): Observable<unknown> {
    return this.http.delete(apiPath(this.documents(record), documentId, 'delete'), {
      responseType: 'text',
    });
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
    return this.http
      .get<LicenseRecord[] | null>(this.compliance('licenses'))
      .pipe(map(rowsWith<LicenseRecord>('candidateProfLicenseId')));
  }

  saveLicenseList(form: LicenseSaveForm): Observable<unknown> {
    const address = this.compliance('licenses', ...(form.candidateProfLicenseId ? ['update'] : []));
    return this.http.post(address, toFormData(form), { responseType: 'text' });
  }

  deleteLicenseList(candidateProfLicenseId: number): Observable<unknown> {
    return this.http.delete(this.compliance('licenses', candidateProfLicenseId), {
      responseType: 'text',
    });
  }

  saveLicensesDocument(
    form: LicenseDocumentForm,
    candidateProfLicenseId: number,
  ): Observable<unknown> {
    return this.http.post(this.licenseDocuments(candidateProfLicenseId), toFormData(form), {
      responseType: 'text',
    });
  }

  downloadLicensesDoc(
    candidateProfLicenseId: number,
    documentId: number,
    params?: HttpParams,
  ): Observable<FileResponse> {
    const documents = this.licenseDocuments(candidateProfLicenseId);
    return this.download(apiPath(documents, documentId, 'download'), params);
  }

  deleteLicensesDoc(candidateProfLicenseId: number, documentId: number): Observable<unknown> {
    const documents = this.licenseDocuments(candidateProfLicenseId);
    return this.http.delete(apiPath(documents, documentId, 'delete'), { responseType: 'text' });
  }

  private download(address: string, params?: HttpParams): Observable<FileResponse> {
    return this.http.get(address, { params, observe: 'response', responseType: 'blob' });
  }

  private compliance(...segments: (string | number)[]): string {
    return this.paths.agencyCandidate(backOffice, 'compliance', ...segments);
  }

  private documents({ certificate, id }: CredentialRecord): string {
    return this.paths.agencyCandidate(backOffice, kind(certificate), id, 'documents');
  }

  private licenseDocuments(candidateProfLicenseId: number): string {
    return this.paths.agencyCandidate(backOffice, 'licenses', candidateProfLicenseId, 'documents');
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
    expirationDate: toDay(record.expirationDate),
  };
}
