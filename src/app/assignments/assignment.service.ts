import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import type { AssignmentCard } from '@app/core/api/assignment-card';
import type { FileResponse } from '@app/core/documents/file.service';
import { apiPath, ApiPaths } from '@app/core/requests/api-paths';
import { recordOf } from '@app/core/requests/rows-of';
import { isSameId } from '@app/core/same-id';
import { environment } from '@app/core/settings/environment';
import { MobilePermission } from '@app/core/settings/mobile-permission';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { map, type Observable } from 'rxjs';
import type { AssignmentDetails, AssignmentLists } from './assignment-records';

const { baseConst, baseConst_v3 } = environment;
const agency = apiPath(baseConst, 'agencymobile', 'jobs');

export type AssignmentIds = Pick<AssignmentCard, 'jobId' | 'jobSubmittalId'>;

/** The candidate's assignments. Their compliance files have a client of their own. */
@Service()
export class AssignmentService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly permissions = inject(PermissionsService);

  getCandidateAssignmentDetails(): Observable<AssignmentLists> {
    const address = this.paths.candidate(baseConst, 'assignments', 'all');
    return this.http.get<AssignmentLists | null>(address).pipe(map(recordOf));
  }

  /** One of them, as it is listed now. */
  getAssignment({
    jobSubmittalId,
  }: Pick<AssignmentCard, 'jobSubmittalId'>): Observable<AssignmentCard | undefined> {
    return this.getCandidateAssignmentDetails().pipe(
      map((lists) => Object.values(lists) as readonly AssignmentCard[][]),
      map((lists) => lists.flat().find((each) => isSameId(each.jobSubmittalId, jobSubmittalId))),
    );
  }

  /** `assignment`: asked for by a screen about assignments, not by the compliance file. */
  getAssignmentDetails(
    { jobId, jobSubmittalId }: AssignmentIds,
    { assignment = false, params }: { assignment?: boolean; params?: HttpParams } = {},
  ): Observable<AssignmentDetails | null> {
    const displayNotes = this.permissions.hasPermission(MobilePermission.DISPLAY_INFO_ICON);
    const query = { assignment, compliance: false, displayNotes };
    const submittal = ['assignments', jobId, 'jobsubmittals', jobSubmittalId];
    return this.http
      .get<AssignmentDetails | null>(this.paths.candidate(baseConst_v3, ...submittal), {
        params: params ? params.appendAll(query) : query,
      })
      .pipe(map((details) => details && withStatusOfJob(details)));
  }

  /** The rider's document; none when the assignment has no rider. */
  isRiderEnabled(details: AssignmentDetails): Observable<{ readonly id?: number } | null> {
    const { jobId, jobSubmittalId, jobDetails } = details;
    return this.http.post<{ id?: number } | null>(
      apiPath(agency, jobId, 'jobsubmittals', jobSubmittalId, 'riderEnabled'),
      {
        clientStateId: jobDetails?.stateId,
        offeringId: jobDetails?.offeringId,
        subOfferingId: jobDetails?.subOfferingId ?? null,
      },
    );
  }

  /** For `FileService.startFileDownload`. */
  downloadRiderDoc(
    { jobId, riderDocumentId }: Pick<AssignmentCard, 'jobId' | 'riderDocumentId'>,
    params?: HttpParams,
  ): Observable<FileResponse> {
    return this.http.get(apiPath(agency, jobId, 'rider', riderDocumentId, 'download'), {
      params,
      observe: 'response',
      responseType: 'blob',
    });
  }

  /** Whether the candidate wants to hear of new jobs at the facility. */
  upddateNotifewjob({
    jobSubmittalId,
    notifyOnNewJob,
  }: Pick<AssignmentCard, 'jobSubmittalId' | 'notifyOnNewJob'>): Observable<unknown> {
    const submittal = ['assignments', 'jobsubmittals', jobSubmittalId];
    const wish = String(notifyOnNewJob ?? false);
    return this.http.patch(
      this.paths.candidate(baseConst, ...submittal, 'notifyonnewjob', wish),
      {},
      { responseType: 'text' },
    );
  }
}

const withStatusOfJob = (details: AssignmentDetails): AssignmentDetails => ({
  ...details,
  jobStatus: details.jobDetails?.jobStatus ?? details.jobStatus,
});
