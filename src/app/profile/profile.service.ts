import { HttpClient, HttpEventType, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import type { FileResponse } from '@app/core/documents/file.service';
import type { CityZipRow } from '@app/core/profile/place-rules';
import { apiPath, ApiPaths } from '@app/core/requests/api-paths';
import { neededRecord, recordOf, rowsOf, rowsWith } from '@app/core/requests/rows-of';
import { environment } from '@app/core/settings/environment';
import { filter, map, type Observable } from 'rxjs';
import { toFormData } from './form-data';
import type {
  AutoSubmitConsent,
  CandidateReference,
  EmploymentDetails,
  EmploymentMasterData,
  PersonalInfo,
  ProfileSummary,
} from './profile-summary';

const { apiVaskServiceUrl, baseConst, baseConst_v3 } = environment;

/** What candidates keep ready to apply with one tap. */
@Service()
export class ProfileService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  getProfile(params?: HttpParams): Observable<ProfileSummary> {
    const address = this.paths.candidate(baseConst_v3, 'profile');
    return this.http
      .get<ProfileSummary>(address, { params })
      .pipe(map((profile) => recordOf(neededRecord(profile))));
  }

  getReferences(): Observable<readonly CandidateReference[]> {
    return this.http
      .get<readonly CandidateReference[] | null>(this.own('candidatereferences'))
      .pipe(map(rowsOf));
  }

  /** True once the platform confirms it; so do the two below. */
  saveReference(reference: CandidateReference, params?: HttpParams): Observable<boolean> {
    return this.http
      .post(this.own('candidatereferences'), reference, { params, responseType: 'text' })
      .pipe(map(isConfirmed));
  }

  editReference(
    reference: CandidateReference,
    id: number,
    params?: HttpParams,
  ): Observable<boolean> {
    return this.http
      .put(this.own('candidatereferences', id), reference, { params, responseType: 'text' })
      .pipe(map(isConfirmed));
  }

  /** The back office deletes what the mobile service adds and changes. */
  deleteReference(id: number, params?: HttpParams): Observable<boolean> {
    const address = this.paths.candidateOf(`${apiVaskServiceUrl}/v1`, 'reference', id);
    return this.http.delete(address, { params, responseType: 'text' }).pipe(map(isConfirmed));
  }

  getEmploymentMasterDetails(): Observable<EmploymentMasterData> {
    return this.http
      .get<Partial<EmploymentMasterData> | null>(this.own('employmentdetails', 'master'))
      .pipe(
        map(recordOf),
        map(({ jobTypes = [], orgStates = [] }) => ({ jobTypes, orgStates })),
      );
  }

  getEmploymentDetails(): Observable<EmploymentDetails | null> {
    return this.http.get<EmploymentDetails | null>(this.own('employmentdetails'));
  }

  saveEmployeeDetails(details: EmploymentDetails, params?: HttpParams): Observable<unknown> {
    return this.http.post(this.own('employmentdetails'), details, { params, responseType: 'text' });
  }

  /** Tells what part is sent, from 0 to 1, and completes once the platform has taken the file. */
  uploadResume(document: File, params?: HttpParams): Observable<number> {
    return this.http
      .post(this.own('resume', 'upload'), toFormData({ document }), {
        params,
        observe: 'events',
        responseType: 'text',
      })
      .pipe(
        filter((event) => event.type === HttpEventType.UploadProgress),
        map(({ loaded, total }) => (total ? loaded / total : 0)),
      );
  }

  downloadResume(params?: HttpParams): Observable<FileResponse> {
    return this.http.get(this.own('resume', 'download'), {
      params,
      observe: 'response',
      responseType: 'blob',
    });
  }

  getPersonalInfo(): Observable<PersonalInfo | null> {
    return this.http.get<PersonalInfo | null>(this.own('personalinfo'));
  }

  savePersonalInfo(info: PersonalInfo, params?: HttpParams): Observable<unknown> {
    return this.http.post(this.own('personalinfo'), info, { params, responseType: 'text' });
  }

  /** By the state's code, not its id. */
  getCityList(stateCode: string): Observable<readonly CityZipRow[]> {
    const states = apiPath(baseConst, 'mobile', 'master', 'states');
    const address = apiPath(states, stateCode, 'cityzipdata');
    return this.http
      .get<readonly CityZipRow[] | null>(address)
      .pipe(map(rowsWith<CityZipRow>('city', 'zip')));
  }

  /** Whether the agency may apply to matching jobs by itself. */
  setAutoSbumitflag(autoSubmit: boolean, params?: HttpParams): Observable<unknown> {
    const address = this.own('submittals', 'submittal', 'consent');
    const consent: AutoSubmitConsent = { autoSubmit };
    return this.http.put(address, consent, { params, responseType: 'text' });
  }

  private own(...segments: readonly (string | number)[]): string {
    return this.paths.candidate(baseConst, ...segments);
  }
}

/** Whatever the reply holds, it holds something. */
const isConfirmed = (reply: string | null): boolean => !['', 'null'].includes(reply?.trim() ?? '');
