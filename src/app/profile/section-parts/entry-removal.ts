import { inject, Service } from '@angular/core';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { ChangeSending } from '@app/core/requests/change-sending';
import { changeOnce } from '@app/core/requests/send-once';
import { lastValueFrom, type Observable } from 'rxjs';

interface Removal {
  readonly question?: string;
  /** The platform doesn't list it any more. */
  readonly isGone: () => Promise<boolean>;
  readonly send: () => Observable<unknown>;
}

/** Deletes something that the candidate has entered in the profile. */
@Service()
export class EntryRemoval {
  private readonly changes = inject(ChangeSending);
  private readonly feedback = inject(FeedbackService);

  /** Asks first. True once it is gone, if only after a while; else the person has been told. */
  async remove({
    question = 'Are you sure to want to delete this information?',
    isGone,
    send,
  }: Removal): Promise<boolean> {
    const isSure = await this.feedback.ask({
      message: question,
      no: 'No',
      yes: 'Yes',
      loses: 'yes',
    });
    if (!isSure) return false;
    const remove = changeOnce({ isDone: isGone, send: () => lastValueFrom(send()) });
    return this.changes.send(remove);
  }
}
