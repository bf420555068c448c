import { Service, inject } from '@angular/core';
import { FeedbackService, type Question } from '@app/core/feedback/feedback.service';
import { type Markup, markup } from '@app/core/feedback/markup';
import { say } from '@app/core/feedback/say';
import { MobileTimesheetPolicyCode as Policy } from '../timecard-records';

/** What an open timecard asks and tells the person. */
@Service({ autoProvided: false })
export class TimecardQuestions {
  private readonly feedback = inject(FeedbackService);

  private isAsking = false;

  askToLeave(): Promise<boolean> {
    return this.ask({
      message: warning('You have not saved your changes. Do you want to proceed?', {
        red: '(Your changes will not be saved)',
      }),
      no: 'No',
      yes: 'Yes',
      loses: 'yes',
    });
  }

  askToFinalize(policy: Policy | null, isPerDiem: boolean): Promise<boolean> {
    return this.ask({
      message: warning(finalizeQuestion(policy, isPerDiem), {
        red: '(You will not be able to make changes once it is finalized.)',
      }),
      no: 'No, I have more',
      yes: 'Yes, Finalize',
    });
  }

  askToDelete(): Promise<boolean> {
    const message = markup`<strong class="vx-black">Are you sure you want to delete this file?</strong>`;
    return this.ask({ message, no: 'No', yes: 'Yes', loses: 'yes' });
  }

  /** Why the hours can't go through a manager's hands this week, and what is offered in their place. */
  askForOtherWay(policy: Policy | null): Promise<boolean> {
    const buttons = { no: 'Cancel', yes: 'Proceed' };
    return policy === Policy.UPLOAD_HOSPITAL_REPORT_VMS_TS
      ? this.ask({
          header: "Sorry you're having trouble accessing your report.",
          message: 'We can unlock a digital timecard for you in the meantime!',
          ...buttons,
        })
      : this.ask({
          header: "Can't get your timecard signed this week?",
          message:
            "Submit without a signature this week & we'll notify your recruiter of the issue.",
          ...buttons,
        });
  }

  async tellNothingEntered(): Promise<void> {
    await this.feedback.tell('Please enter time before saving progress.');
  }

  async tellShiftIncomplete(): Promise<void> {
    const message =
      'Time In and Time Out or On Call In and On Call Out must be provided for the shift.';
    await this.feedback.presentToast(message, { duration: 4000, color: 'danger' });
  }

  async tellSubmitted(policy: Policy | null): Promise<void> {
    // The supervisor reads it, too.
    const whose = policy === Policy.AGENCY_TS_DIGITAL_SIGN ? 'Timecard' : 'Your timecard';
    await this.tell('Success!', `${whose} has been finalized and submitted for review.`);
  }

  async tellSubmittedBefore(): Promise<void> {
    await this.tell(
      'Submitted before your last change',
      'Your timecard arrived at the first try, with the hours you had entered then. Please tell your recruiter what has changed since.',
    );
  }

  /** Where the next step follows at once, the hours on the screen say enough to who sees them. */
  async tellSaved(policy: Policy | null): Promise<void> {
    if (policy === null) await this.tell('Success!', 'Your progress has been saved.');
    else if (policy === Policy.AGENCY_TS_MANUAL_SIGN) {
      const text = markup`Your timecard has been saved.<br>You can now print your timecard for your manager to sign.`;
      await this.tell('Success!', text);
    } else say('Saved');
  }

  async tellNotReckoned(): Promise<void> {
    const message = 'Your hours are saved, but their new totals didn’t load.';
    await this.feedback.presentToast(message, { duration: 4000 });
  }

  async tellUploaded(): Promise<void> {
    const text = markup`<strong class="vx-red">(Your hours will NOT be processed until you click finalize and submit!)</strong>`;
    await this.tell('Upload Confirmed!', text);
  }

  /** A quick second tap asks nothing: the first one has its question already. */
  private async ask(question: Question): Promise<boolean> {
    if (this.isAsking) return false;
    this.isAsking = true;
    try {
      return await this.feedback.ask(question);
    } finally {
      this.isAsking = false;
    }
  }

  /** Ends when it has been read. */
  private async tell(header: string, message: string | Markup): Promise<void> {
    await this.feedback.tell({ header, message, buttons: ['Okay'] });
  }
}

const warning = (question: string, { red }: { readonly red: string }) =>
  markup`<strong class="vx-black">${question}</strong><br><strong class="vx-red">${red}</strong>`;

function finalizeQuestion(policy: Policy | null, isPerDiem: boolean): string {
  if (policy === Policy.UPLOAD_HOSPITAL_REPORT_VMS_TS)
    return 'Do you want to finalize this timecard?';
  const shift = policy ? 'the day' : 'this shift';
  return `Are you done entering time for ${isPerDiem ? shift : 'the week'}?`;
}
