import { HttpClient, HttpParams, type HttpResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { ApiPaths, type Segment } from '@app/core/requests/api-paths';
import { quietOffline } from '@app/core/requests/http-params';
import { neededRecord, recordOf, rowsWith } from '@app/core/requests/rows-of';
import { SessionStore } from '@app/core/session/session-store';
import { environment } from '@app/core/settings/environment';
import { MobilePermission } from '@app/core/settings/mobile-permission';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { map, type Observable } from 'rxjs';
import type {
  ActiveStatementMonthsReply,
  PayStatementReply,
  PayStatementRequest,
} from './my-pay/pay-statements';
import type {
  TimecardApproveBody,
  TimecardDetail,
  TimecardDocument,
  TimecardEntriesPayload,
  TimecardKey,
  TimesheetDashboard,
} from './timecard-records';

const { baseConst, baseConst_v1, baseConst_v3 } = environment;

interface EntriesSave {
  readonly entries: TimecardEntriesPayload;
  readonly finalSubmit: boolean;
  readonly policy: string | null;
}

/**
 * What the app asks the platform about timecards and pay statements. Nobody reads what it says to a change: any words
 * will do.
 */
@Service()
export class TimesheetService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly permissions = inject(PermissionsService);
  private readonly session = inject(SessionStore);

  /** The agency takes timecards through the app, for contracts or for per-diem shifts. */
  checkTimeSheetPermissions(): boolean {
    const has = (key: MobilePermission) => this.permissions.hasAgencyPermission(key);
    return (
      has(MobilePermission.TIMESHEETS_ENABLE_UPLOAD) ||
      has(MobilePermission.TIMESHEETS_ENABLE_MANUAL_ENTRY) ||
      (this.session.isPRNEnabled() && has(MobilePermission.PRN_TIMESHEETS_ENABLE_MANUAL_ENTRY))
    );
  }

  getNewTimesheet(): Observable<TimesheetDashboard> {
    return this.http.get<TimesheetDashboard | null>(this.v3('dashboard')).pipe(map(recordOf));
  }

  getTimesheetEntries(initiateTimecardId: number): Observable<TimecardDetail> {
    const address = this.v2('timeentries', initiateTimecardId);
    return this.http.get<TimecardDetail>(address).pipe(map(neededRecord));
  }

  /** The first save of a timecard. */
  submitTimesheetEntries(
    timecard: TimecardKey,
    { entries, finalSubmit, policy }: EntriesSave,
    params = new HttpParams(),
  ): Observable<unknown> {
    const { initiateTimecardId: id, clientId, payDate } = timecard;
    const isOld = !policy && !finalSubmit;
    const address = isOld
      ? this.v2('initiateTimecardId', id)
      : isPerDiem(timecard)
        ? this.v3('client', clientId, 'initiateTimecardId', id, 'payDate', payDate)
        : this.v3('initiateTimecardId', id);
    return this.http.post(address, entries, {
      params: params.set('finalSubmit', finalSubmit),
      responseType: 'text',
    });
  }

  /** Every save after the first. */
  updateTimesheetEntries(
    timecard: TimecardKey,
    { entries, finalSubmit, policy }: EntriesSave,
    params = new HttpParams(),
  ): Observable<unknown> {
    const { initiateTimecardId: id, timecardDetailsId, timecardDetailsMasterId } = timecard;
    const isOld = !policy && !finalSubmit;
    const address = isPerDiem(timecard)
      ? this.v3('initiateTimecardId', id, 'master', timecardDetailsMasterId)
      : isOld
        ? this.v2('details', timecardDetailsId)
        : this.v3('initiateTimecardId', id, 'details', timecardDetailsId);
    return this.http.put(address, entries, {
      params: params.set('finalSubmit', finalSubmit),
      responseType: 'text',
    });
  }

  getDocuments(initiateTimecardId: number): Observable<TimecardDocument[]> {
    return this.http
      .get<TimecardDocument[] | null>(this.v3(initiateTimecardId, 'documents'))
      .pipe(map(rowsWith('timesheetDocumentId')));
  }

  /** Adds documents; the timecard stays open. */
  uploadTimesheetDoc(
    initiateTimecardId: number,
    form: FormData,
    params?: HttpParams,
  ): Observable<unknown> {
    const address = this.v3(initiateTimecardId, 'document');
    return this.http.post(address, form, { params, responseType: 'text' });
  }

  deleteDocument(timesheetDocumentId: number, params?: HttpParams): Observable<unknown> {
    const address = this.v3('document', timesheetDocumentId, 'delete');
    return this.http.delete(address, { params, responseType: 'text' });
  }

  downloadTimesheet(
    timesheetDocumentId: number,
    params?: HttpParams,
  ): Observable<HttpResponse<Blob>> {
    return this.getFile(this.v2('download', timesheetDocumentId), params);
  }

  /** The agency's timecard with the saved hours, to be printed and signed by hand. */
  generateATSTimeSheet(
    initiateTimecardId: number,
    params?: HttpParams,
  ): Observable<HttpResponse<Blob>> {
    return this.getFile(this.v3(initiateTimecardId, 'generateAndDownload'), params);
  }

  /** The timecard as it was signed. */
  downloadAndViewSignedTimesheetDocument(
    initiateTimecardId: number,
    params?: HttpParams,
  ): Observable<HttpResponse<Blob>> {
    return this.getFile(this.v3(initiateTimecardId, 'download'), params);
  }

  /** Hours and signed documents in one step, which submits the timecard. */
  uploadAndSubmitSignedTimesshetDoc(
    timecard: TimecardKey,
    form: FormData,
    params?: HttpParams,
  ): Observable<unknown> {
    const address = this.v3(...saved(timecard), 'uploadAndSubmit');
    // Answers with the stored document, which nobody reads here.
    return this.http.post(address, form, { params, responseType: 'blob' });
  }

  /** The supervisor's signature submits the timecard. */
  approveTimeSheet(
    timecard: TimecardKey,
    body: TimecardApproveBody,
    params?: HttpParams,
  ): Observable<unknown> {
    const address = this.v3(...saved(timecard), 'generateAndSubmit');
    return this.http.post(address, body, { params, responseType: 'text' });
  }

  /** Asks for another way to complete the timecard; which one it is tells the timecard afterwards. */
  proceesTimeSheetBtn(
    { jobTypeId, initiateTimecardId }: Pick<TimecardDetail, 'jobTypeId' | 'initiateTimecardId'>,
    params?: HttpParams,
  ): Observable<unknown> {
    const change = jobTypeId === 'PERDIEM' ? 'updatePrnTimesheetPolicy' : 'updateTimesheetPolicy';
    const address = this.v3('initiateTimeCard', initiateTimecardId, change);
    return this.http.patch(address, {}, { params, responseType: 'text' });
  }

  getPayStubStament(request: PayStatementRequest): Observable<Partial<PayStatementReply>> {
    return this.http
      .post<PayStatementReply | null>(this.statements(), request, quietOffline)
      .pipe(map(recordOf));
  }

  downloadStatement(id: number | string, params?: HttpParams): Observable<HttpResponse<Blob>> {
    return this.getFile(`${this.statements(id)}/view`, params);
  }

  getActiveStatementMonth(year: number): Observable<Partial<ActiveStatementMonthsReply>> {
    return this.http
      .get<ActiveStatementMonthsReply | null>(`${this.statements('year', year)}/months`)
      .pipe(map(recordOf));
  }

  private getFile(address: string, params?: HttpParams): Observable<HttpResponse<Blob>> {
    return this.http.get(address, { params, observe: 'response', responseType: 'blob' });
  }

  private v2(...segments: readonly Segment[]): string {
    return this.paths.candidate(baseConst, 'timesheet', ...segments);
  }

  private v3(...segments: readonly Segment[]): string {
    return this.paths.candidate(baseConst_v3, 'timesheet', ...segments);
  }

  private statements(...segments: readonly Segment[]): string {
    return this.paths.candidate(baseConst_v1, 'adppayroll', 'statements', ...segments);
  }
}

const isPerDiem = ({ jobId }: TimecardKey): boolean => !jobId;

/** The saved hours of a timecard, as its calls name them. */
function saved(timecard: TimecardKey): readonly Segment[] {
  const { initiateTimecardId: id, timecardDetailsId, timecardDetailsMasterId } = timecard;
  return isPerDiem(timecard)
    ? [id, 'master', timecardDetailsMasterId]
    : [id, 'details', timecardDetailsId];
}
