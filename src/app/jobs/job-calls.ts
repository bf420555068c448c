import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import type { JobRecord } from '@app/core/jobs/job-record';
import type { CustomPayPackageDTO } from '@app/core/preference/job-preference';
import { JobPreferenceService } from '@app/core/preference/job-preference.service';
import { ApiPaths } from '@app/core/requests/api-paths';
import { quietOffline } from '@app/core/requests/http-params';
import { neededRecord, recordOf, rowsWith } from '@app/core/requests/rows-of';
import { SharedReplies } from '@app/core/requests/shared-replies';
import { hasId } from '@app/core/same-id';
import type { UserInfo } from '@app/core/session/session-records';
import { SessionStore } from '@app/core/session/session-store';
import { environment } from '@app/core/settings/environment';
import { map, type Observable } from 'rxjs';
import { JobChanges } from './job-changes';
import type { JobDetailsRecord } from './job-details-record';
import type {
  JobPayDetails,
  JobPayDetailsMaster,
  OvertimeRates,
  PayDetailsRequest,
} from './job-pay-package';
import type {
  ClientImageSettings,
  FacilityShiftsRequest,
  JobMatchDetails,
  MatchingJobs,
} from './job-replies';

const { baseConst, baseConst_v1, baseConst_v3, baseConst_v4 } = environment;
const { apiMobilePRNService_v1, apiComplianceServiceUrl } = environment;

/** Nobody reads these replies: what they hold, a word or nothing, is all the same. */
const unread = { responseType: 'text' } as const;

/** Jobs that a list can show and open. */
export const jobsOf = rowsWith<JobRecord>('jobId');

/** One call each for a single job, its pay, and a candidate's favourites. */
@Service()
export class JobCalls {
  private readonly changes = inject(JobChanges);
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly preferences = inject(JobPreferenceService);
  private readonly replies = inject(SharedReplies);
  private readonly session = inject(SessionStore);

  /** `withStatus` also finds closed jobs. */
  getJobDetailsById(jobId: number | string, withStatus = false): Observable<JobDetailsRecord> {
    const status = withStatus ? ['jobStatus'] : [];
    const address = this.session.isUserLoggedIn()
      ? this.paths.candidate(withStatus ? baseConst : baseConst_v3, 'jobs', jobId, ...status)
      : this.paths.organization(baseConst_v3, 'jobs', jobId, ...status);
    const request = this.changes.keepDuring(this.http.get<JobDetailsRecord>(address));
    return this.session.isUserLoggedIn() ? request : request.pipe(map((job) => this.marked(job)));
  }

  getMissMatchRequirements(jobId: number): Observable<JobMatchDetails> {
    return this.http
      .get<JobMatchDetails | null>(this.paths.candidate(baseConst_v3, 'jobs', jobId, 'details'))
      .pipe(map(recordOf));
  }

  /** Fields to lay over a job; per-diem screens give the facility's id in place of the job's. */
  getFacilityCredentials(jobId: number): Observable<Partial<JobDetailsRecord> | null> {
    return this.http.get<Partial<JobDetailsRecord> | null>(
      this.paths.organization(baseConst_v4, 'jobs', jobId, 'credentials'),
    );
  }

  /** The facility with its open shifts. */
  getShiftDetailsById<Facility>(request: FacilityShiftsRequest): Observable<Facility> {
    const segments = ['client', request.clientId, 'shifts'];
    const address = this.session.isUserLoggedIn()
      ? this.paths.candidateOf(apiMobilePRNService_v1, ...segments)
      : this.paths.organization(apiMobilePRNService_v1, ...segments);
    return this.http.post<Facility>(address, request, quietOffline);
  }

  markClientPreferred(clientId: number, specialtyId: number): Observable<unknown> {
    const service = `${apiComplianceServiceUrl}/v1`;
    const address = this.paths.candidateOf(service, 'preferredClients', clientId, 'preferred');
    return this.http.post(address, null, { ...unread, params: { specialtyId } });
  }

  /** The new matches that a notification announced. */
  getMatchingJobs(
    notificationId: number | string,
    page: { readonly start: number; readonly maxRowsToFetch: number },
  ): Observable<MatchingJobs> {
    const address = this.session.isUserLoggedIn()
      ? this.paths.candidate(baseConst_v4, 'jobs', 'notifications', notificationId)
      : this.paths.organization(baseConst_v4, 'notifications', notificationId, 'jobs');
    return this.http.post<Partial<MatchingJobs> | null>(address, page, quietOffline).pipe(
      map(recordOf),
      map(({ records, count = 0 }) => ({ records: jobsOf(records), count })),
    );
  }

  getMatchingJobsImageConfig(): Observable<ClientImageSettings> {
    return this.http.get<ClientImageSettings>(
      this.paths.organization(baseConst_v4, 'client', 'image', 'config'),
    );
  }

  addFavouriteJobs(jobIds: readonly number[]): Observable<unknown> {
    return this.http.post(this.favourites(), { jobIds }, unread);
  }

  addToFavouriteJob(jobId: number): Observable<unknown> {
    return this.http.post(this.favourites(jobId), {}, unread);
  }

  removeFromFavouriteJob(jobId: number): Observable<unknown> {
    return this.http.delete(this.favourites(jobId), unread);
  }

  getFavouriteJobs(): Observable<readonly JobRecord[]> {
    return this.http.get<readonly JobRecord[] | null>(this.favourites()).pipe(map(jobsOf));
  }

  getAppliedJobs(): Observable<readonly JobRecord[]> {
    const address = this.paths.candidate(baseConst, 'jobs', 'applied');
    return this.http.get<readonly JobRecord[] | null>(address).pipe(map(jobsOf));
  }

  getPaydetailsByCandidateId(jobId: number, request: PayDetailsRequest): Observable<JobPayDetails> {
    const address = this.paths.candidate(baseConst, 'jobs', jobId, 'paydetails');
    return this.http.post<JobPayDetails>(address, request, quietOffline).pipe(map(neededRecord));
  }

  /** The same for a visitor. */
  getPaydetailsById(jobId: number, request: PayDetailsRequest): Observable<JobPayDetails> {
    const address = this.paths.agencyWide('jobs', jobId, 'paydetails');
    return this.http.post<JobPayDetails>(address, request, quietOffline).pipe(map(neededRecord));
  }

  /** Fetched once a session. */
  getPayDetailsMasterByJobId(
    jobId: number,
    params?: HttpParams,
  ): Observable<JobPayDetailsMaster | null> {
    const address = this.paths.agencyWide('job', jobId, 'master', 'custompaypackage');
    return this.replies.once(address, () =>
      this.http.get<JobPayDetailsMaster | null>(address, { params }).pipe(map(recordOf)),
    );
  }

  recalculatePayDetails(
    jobId: number,
    payPackage: CustomPayPackageDTO,
    params?: HttpParams,
  ): Observable<JobPayDetails> {
    const address = this.paths.agencyWide('custompaypackage', 'recalculate', 'job', jobId);
    return this.http.post<JobPayDetails>(address, payPackage, { params }).pipe(map(neededRecord));
  }

  /** `payPackage` names the hours of a shift and the shifts of a week. */
  estimateOvertimePayDetails(
    jobId: number,
    payPackage: CustomPayPackageDTO,
  ): Observable<JobPayDetails> {
    const recalculation = this.paths.agencyWide('custompaypackage', 'recalculate', 'job', jobId);
    return this.http
      .post<JobPayDetails>(`${recalculation}/estimatepay`, payPackage)
      .pipe(map(neededRecord));
  }

  getOvertimeRates(jobId: number, payRate: number): Observable<OvertimeRates> {
    const segments = [jobId, 'payRate', payRate, 'payDetailsWithOvertimeRates'];
    return this.http.get<OvertimeRates>(
      this.session.isUserLoggedIn()
        ? this.paths.candidate(baseConst, 'jobs', ...segments)
        : this.paths.organization(baseConst_v1, ...segments),
    );
  }

  withdrawApplication(jobIds: readonly number[], params?: HttpParams): Observable<unknown> {
    const address = this.paths.candidate(baseConst_v3, 'jobs', 'retract');
    return this.http.patch(address, { jobIds }, { ...unread, params });
  }

  /** The candidate's record with the permissions of another career. */
  getPermissionOffering(offering: string): Observable<UserInfo> {
    return this.http.get<UserInfo>(`${baseConst}/users/user/info`, { params: { offering } });
  }

  /** The platform doesn't know the favourites of a visitor: they are kept on the device. */
  private marked(job: JobDetailsRecord | null): JobDetailsRecord {
    const ids = this.preferences.extractFavJobIds();
    return { ...job, favourite: hasId(ids, job?.jobId) } as JobDetailsRecord;
  }

  private favourites(...jobId: [] | [number]): string {
    return this.paths.candidate(baseConst, 'jobs', 'favourite', ...jobId);
  }
}
