import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import type { SertifiDocument } from '@app/core/documents/sertifi-document';
import { apiPath, ApiPaths } from '@app/core/requests/api-paths';
import { recordOf, rowsOf } from '@app/core/requests/rows-of';
import { environment } from '@app/core/settings/environment';
import { map, type Observable } from 'rxjs';
import type {
  AgencyDisclaimer,
  AoeRecord,
  DisclaimerAnswers,
  DisclaimerLastUpdated,
  SertifiDocumentList,
} from './complete-and-sign-records';

const backOffice = `${environment.apiVaskServiceUrl}/v1`;

/** What the candidate signs: the application of employment, the agency's disclaimer and documents. */
@Service()
export class CompleteAndSignService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  getAoeDetails(): Observable<AoeRecord | null> {
    return this.http.get<AoeRecord | null>(this.paths.candidateOf(backOffice, 'aoe'));
  }

  saveAoeDetails(record: AoeRecord, aoeid?: number | null): Observable<unknown> {
    return aoeid
      ? this.http.put(this.paths.candidateOf(backOffice, 'aoe', aoeid), record, {
          responseType: 'text',
        })
      : this.http.post(this.paths.candidateOf(backOffice, 'aoe'), record, { responseType: 'text' });
  }

  /** Has the signed application written as a document. */
  generateAoeDetails(): Observable<unknown> {
    return this.http.get(this.paths.candidateOf(backOffice, 'aoe', 'aoedoc'), {
      responseType: 'text',
    });
  }

  getAgencyDisclaimerDate(): Observable<DisclaimerLastUpdated | null> {
    return this.http.get<DisclaimerLastUpdated | null>(this.answers('lastupdated'));
  }

  getAgencyDisclaimerDetails(): Observable<AgencyDisclaimer> {
    return this.http
      .get<AgencyDisclaimer | null>(
        apiPath(backOffice, 'agencies', this.paths.agencyId, 'disclaimer'),
      )
      .pipe(map(recordOf));
  }

  saveAgencyDisclaimerDetails(answers: DisclaimerAnswers): Observable<unknown> {
    return this.http.post(this.answers('create'), answers, { responseType: 'text' });
  }

  updateAgencyDisclaimerDetails(
    candidateDisclaimerAnswersId: number,
    answers: DisclaimerAnswers,
  ): Observable<unknown> {
    return this.http.put(this.answers('update', candidateDisclaimerAnswersId), answers, {
      responseType: 'text',
    });
  }

  /** Has the signed disclaimer written as a document. */
  generateAgencyDisclaimerPdf(): Observable<unknown> {
    return this.http.get(this.answers('disclaimerdoc'), { responseType: 'text' });
  }

  /** The state whose questions the disclaimer asks. */
  updateCandidateState(stateId: number | string): Observable<unknown> {
    return this.http.patch(this.paths.candidateOf(backOffice, 'candidateAddress', stateId), null, {
      responseType: 'text',
    });
  }

  getSertiCredentials(): Observable<readonly SertifiDocument[]> {
    return this.http
      .get<SertifiDocumentList | null>(
        this.paths.candidate(environment.baseConst_v3, 'profile', 'sertifiCredentials'),
      )
      .pipe(map((reply) => rowsOf(recordOf(reply).credentialsAndCertificates)));
  }

  private answers(...segments: (string | number)[]): string {
    return this.paths.candidate(backOffice, 'disclaimeranswers', ...segments);
  }
}
