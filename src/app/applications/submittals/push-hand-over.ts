import { inject, Service } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { GlobalService } from '@app/core/global.service';
import type { SubmittalPushNotificationData } from '@app/core/hand-over';
import { LastNotice } from '@app/core/notices/last-notice';
import { Subject, takeUntil } from 'rxjs';
import { filterOf, pushedChoice } from './first-tab';
import { SubmittalsState } from './submittals.state';
import { SubmittalsActions } from './submittals-actions';

/** Milliseconds in which the person sees where the offer stands before it opens. */
const BEFORE_OFFER = 1000;

/** Shows the application of a tapped notification, while the list is on the screen. */
@Service({ autoProvided: false })
export class PushHandOver {
  private readonly actions = inject(SubmittalsActions);
  private readonly global = inject(GlobalService);
  private readonly lastNotice = inject(LastNotice);
  private readonly state = inject(SubmittalsState);

  private readonly left = new Subject<void>();
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    // Another one was tapped before this one could be shown.
    this.lastNotice.tapped.pipe(takeUntilDestroyed()).subscribe(() => {
      clearTimeout(this.timer);
      this.global.submittalPushNotificationData.next(undefined);
    });
  }

  /** `begunWith`: the list has opened on this one already. */
  follow(begunWith?: SubmittalPushNotificationData): void {
    const { submittalPushNotificationData: pushes } = this.global;
    this.left.next();
    pushes.pipe(takeUntil(this.left)).subscribe((push) => {
      if (!push) return;
      pushes.next(undefined);
      const choice = push === begunWith ? undefined : pushedChoice(push);
      if (choice) this.state.choose(choice);
      void this.onPushNotificationHandler(push);
    });
  }

  end(): void {
    this.left.next();
    clearTimeout(this.timer);
  }

  private async onPushNotificationHandler(push: SubmittalPushNotificationData): Promise<void> {
    const { jobId, jobSubmittalId } = push;
    if (filterOf(push) === 'offered' && jobSubmittalId) {
      this.timer = setTimeout(() => void this.actions.goToDetails(jobSubmittalId), BEFORE_OFFER);
    } else if (jobId && jobSubmittalId) {
      await this.actions.jobDetailsForSubmitted(jobId, Number(jobSubmittalId));
    } else if (jobId) {
      // Without its application, the job could not be withdrawn from.
      const card = await this.state.applicationFor(Number(jobId));
      if (card) await this.actions.showJob(card);
    }
  }
}
