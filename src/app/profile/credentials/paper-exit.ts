import { Service, inject } from '@angular/core';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { CandidateProfileService } from '../candidate-profile.service';

/** The ways out of a credential's or licence's form, to the list or the sheet that opened it. */
@Service({ autoProvided: false })
export class PaperExit {
  private readonly feedback = inject(FeedbackService);
  private readonly overlays = inject(OverlayService);
  private readonly profile = inject(CandidateProfileService);
  /** None as a screen of the profile, which has a header of its own. */
  readonly sheet = inject(IonModalToken, { optional: true });

  async leave(): Promise<void> {
    if (this.sheet) await this.sheet.dismiss();
    else this.overlays.navigateBack();
  }

  async leaveSaved(message: string): Promise<void> {
    this.profile.percentageChange.next();
    await this.feedback.tell({ header: 'Success!', message, buttons: ['Ok'] });
    await this.leave();
  }

  async leaveWithoutDocument(): Promise<void> {
    this.profile.percentageChange.next();
    await this.leave();
  }
}
