import { Service, inject } from '@angular/core';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { WaitService } from '@app/core/feedback/wait.service';
import { ResponseHandler } from '@app/core/requests/response-handler';
import { changeOnce, notKnownYet } from '@app/core/requests/send-once';
import { type Observable, defer, lastValueFrom } from 'rxjs';

interface Removal {
  readonly question?: string;
  /** The platform doesn't list it any more. */
  readonly isGone: () => Promise<boolean>;
  readonly send: () => Observable<unknown>;
}

/** Deletes something that the candidate has entered in the profile. */
@Service()
export class EntryRemoval {
  private readonly feedback = inject(FeedbackService);
  private readonly responses = inject(ResponseHandler);
  private readonly wait = inject(WaitService);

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
    try {
      await lastValueFrom(this.wait.wrap(defer(() => remove())));
      return true;
    } catch (error) {
      await this.responses.tell(error);
      return error === notKnownYet && remove.hasArrived();
    }
  }
}
