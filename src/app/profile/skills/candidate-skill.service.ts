import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { apiPath, ApiPaths } from '@app/core/requests/api-paths';
import { neededRecord, recordOf } from '@app/core/requests/rows-of';
import { environment } from '@app/core/settings/environment';
import { map, type Observable } from 'rxjs';
import type {
  CandidateChecklist,
  CandidateChecklistList,
  ChecklistAssignRequest,
  ChecklistSaveRequest,
} from './skill-records';

const checklists = `${environment.apiVaskServiceUrl}/v1/checklist`;

/** The candidate's skills checklists. */
@Service()
export class CandidateSkillService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  getCandidateSkillData(params?: HttpParams): Observable<CandidateChecklistList> {
    const address = this.paths.candidateOf(checklists);
    return this.http.get<CandidateChecklistList | null>(address, { params }).pipe(map(recordOf));
  }

  getOrganizationChecklist(organizationCheckListId: number): Observable<CandidateChecklist> {
    return this.http
      .get<CandidateChecklist>(this.checklist(organizationCheckListId))
      .pipe(map(neededRecord));
  }

  updateCandidateSkillsData(
    request: ChecklistAssignRequest,
    params?: HttpParams,
  ): Observable<unknown> {
    return this.http.post(this.paths.candidateOf(checklists), request, {
      params,
      responseType: 'text',
    });
  }

  removeCandidateSkill(checklistCandidateId: number, params?: HttpParams): Observable<unknown> {
    return this.http.delete(
      this.paths.candidateOf(checklists, 'candidateCheckListId', checklistCandidateId),
      { params, responseType: 'text' },
    );
  }

  /** Changes the candidate's copy; without one, makes it. The reply's `id` is the copy's. */
  saveSkillsChecklistDetails(
    request: ChecklistSaveRequest,
    organizationCheckListId: number,
    candidateCheckListId?: number | null,
  ): Observable<{ readonly id?: number } | null> {
    return candidateCheckListId
      ? this.http.put<{ id?: number } | null>(
          this.checklist(organizationCheckListId, 'candidateCheckListId', candidateCheckListId),
          request,
        )
      : this.http.post<{ id?: number } | null>(this.checklist(organizationCheckListId), request);
  }

  private checklist(id: number, ...segments: (string | number)[]): string {
    return this.paths.candidateOf(apiPath(checklists, id), ...segments);
  }
}
