import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import { ApiPaths } from '@app/core/requests/api-paths';
import { recordOf, rowsOf } from '@app/core/requests/rows-of';
import { environment } from '@app/core/settings/environment';
import { map, type Observable } from 'rxjs';
import type {
  AssignmentCompliance,
  CommittedDateRequest,
  ComplianceItem,
  ComplianceList,
} from './compliance-list';

/** How the calls of an assignment's file name an item. */
interface ComplianceItemPath {
  readonly type: string;
  /** None for an item that can't be named: its calls fail. */
  readonly id: number | undefined;
}

const credential = { type: 'jobSubmittalCredentials', name: 'jobSubmittalCredentialId' } as const;
const license = { type: 'jobSubmittalProfLics', name: 'jobSubmittalProfLicId' } as const;
const certificate = { type: 'jobSubmittalCerts', name: 'jobSubmittalCertId' } as const;

/** For its documents and dates. */
export const itemPath = (item: ComplianceItem): ComplianceItemPath =>
  firstNamed(item, [credential, license, certificate]);

/** To complete it. Where an item has several ids, the platform looks at the certificate first. */
export const completionPath = (item: ComplianceItem): ComplianceItemPath =>
  firstNamed(item, [credential, certificate, license]);

function firstNamed(
  item: ComplianceItem,
  kinds: readonly (typeof credential | typeof license | typeof certificate)[],
): ComplianceItemPath {
  const found = kinds.find(({ name }) => item[name]);
  return { type: found?.type ?? '', id: (found && item[found.name]) ?? undefined };
}

const { baseConst, baseConst_v1, baseConst_v3, baseConst_v4, baseConst_v5 } = environment;

/** The candidate's compliance files for assignments. */
@Service()
export class AssignmentComplianceService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  getComplianceList(
    jobId: number,
    jobSubmittalId: number,
    jobStatus: string,
  ): Observable<ComplianceList> {
    const submittal = ['jobs', jobId, 'jobsubmittals', jobSubmittalId];
    return this.http
      .get<ComplianceList | null>(
        this.paths.candidate(baseConst_v5, 'assignments', ...submittal, 'compliance', jobStatus),
      )
      .pipe(map(recordOf));
  }

  /** All assignments with how far their files are. */
  getCandidateAssignmentV1(): Observable<readonly AssignmentCompliance[]> {
    return this.http
      .get<AssignmentCompliance[] | null>(
        this.paths.candidateOf(baseConst_v1, 'compliance', 'assignments'),
      )
      .pipe(map(rowsOf));
  }

  /** True for a candidate who has no facility yet and collects documents ahead of time. */
  displayGeneralCompliance(): Observable<boolean> {
    const { apiMobilePRNService_v1 } = environment;
    return this.http.get<boolean>(
      this.paths.candidateOf(apiMobilePRNService_v1, 'compliance', 'displayGeneralCompliance'),
    );
  }

  /** `version`: the list of all files and the file of one assignment use different ones. */
  uploadComplianceDoc(
    form: FormData,
    item: ComplianceItem,
    version: 3 | 4,
  ): Observable<{ readonly id?: number } | null> {
    const base = version === 4 ? baseConst_v4 : baseConst_v3;
    return this.http.post<{ id?: number } | null>(this.item(base, itemPath(item), 'upload'), form);
  }

  saveCommittedDate(item: ComplianceItem): Observable<unknown> {
    const body: CommittedDateRequest = { committedDate: formatDate(item.committedDate) };
    const address = this.item(baseConst, itemPath(item), 'committeddate');
    return this.http.put(address, body, { params: { updateNote: false }, responseType: 'text' });
  }

  complianceMarkComplete(item: ComplianceItem): Observable<unknown> {
    const address = this.item(baseConst_v3, completionPath(item), 'completed');
    return this.http.put(address, null, { responseType: 'text' });
  }

  private item(base: string, { type, id }: ComplianceItemPath, action: string): string {
    return this.paths.candidate(base, type, id, action);
  }
}
