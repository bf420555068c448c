import { inject, Service } from '@angular/core';
import {
  concat,
  firstValueFrom,
  from,
  NEVER,
  type Observable,
  type ObservableInput,
  Subject,
  takeUntil,
} from 'rxjs';
import { FeedbackService } from '../feedback/feedback.service';
import { WaitService } from '../feedback/wait.service';

/** While the platform is slow, several notifications can be tapped: only the last one leads anywhere. */
@Service()
export class LastNotice {
  private readonly feedback = inject(FeedbackService);
  private readonly wait = inject(WaitService);

  /** One has come while the app is open: what it speaks of is no longer as it was shown. */
  readonly arrived = new Subject<void>();
  /** One is tapped: what others still wait for isn't wanted any more. */
  readonly tapped = new Subject<void>();

  /** What has to be known before going on. It never comes once another notification was tapped. */
  waitFor<Answer>(answer: ObservableInput<Answer>): Promise<Answer> {
    return firstValueFrom(concat(from(answer).pipe(takeUntil(this.tapped)), NEVER));
  }

  /** The same for the platform's answer, under the loader. */
  ask<Reply>(request: Observable<Reply>): Promise<Reply> {
    return this.waitFor(this.wait.wrap(request));
  }

  /** The same for words that the person has to read first. */
  tell(message: string): Promise<void> {
    return this.waitFor(this.feedback.tell(message));
  }
}
