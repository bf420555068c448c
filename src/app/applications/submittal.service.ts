import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { reading } from '@app/core/requests/http-params';
import { recordOf } from '@app/core/requests/rows-of';
import { ApiPaths } from '@app/core/requests/api-paths';
import { SessionStore } from '@app/core/session/session-store';
import { environment } from '@app/core/settings/environment';
import { type Observable, Subject, map } from 'rxjs';
import { type SubmittalCard, type SubmittalsReply, submittalLists } from './submittal-records';

/** A job type of the list of applications. The label tells locums from local jobs: they share a code. */
export interface ApplicationTab {
  readonly value: string;
  readonly label?: string | undefined;
}

/** The candidate's applications. Single ones are answered through `SubmittalApi` and `JobCalls`. */
@Service()
export class SubmittalService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly session = inject(SessionStore);

  /** An answer has reached the platform: what is listed is out of date. */
  readonly answered = new Subject<void>();

  getSubmittals({ value, label = '' }: ApplicationTab): Observable<SubmittalsReply> {
    const jobType = value.toLowerCase();
    const segments = ['submittals', 'jobtype', jobType, 'applications'];
    const { offeringId } = this.session.getUserInfo();
    const locumsJob = { Locums: true, Local: false }[label];
    return this.http
      .post<SubmittalsReply | null>(
        this.paths.candidate(environment.baseConst, ...segments),
        { submittalStatus: '', offeringId },
        { ...reading, params: locumsJob === undefined ? {} : { locumsJob } },
      )
      .pipe(map(recordOf));
  }

  /** One of them, as it is listed now. */
  getSubmittal(id: number, tab: ApplicationTab): Observable<SubmittalCard | undefined> {
    return this.getSubmittals(tab).pipe(
      map((reply) => submittalLists.flatMap((list) => reply[list] ?? [])),
      map((cards) => cards.find(({ jobSubmittalId }) => jobSubmittalId === id)),
    );
  }
}
