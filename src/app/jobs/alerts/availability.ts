import { inject, Service } from '@angular/core';
import { addDate, differenceInDates, formatDate } from '@app/core/calculations';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { LastNotice } from '@app/core/notices/last-notice';
import { ChangeSending } from '@app/core/requests/change-sending';
import { changeOnce } from '@app/core/requests/send-once';
import { CandidateProfileService } from '@app/profile/candidate-profile.service';
import { MyAlertService } from '@app/search/my-alert.service';
import { firstValueFrom } from 'rxjs';

/** The day from which the candidate can work. */
@Service()
export class Availability {
  private readonly alerts = inject(MyAlertService);
  private readonly changes = inject(ChangeSending);
  private readonly feedback = inject(FeedbackService);
  private readonly lastNotice = inject(LastNotice);
  private readonly profile = inject(CandidateProfileService);

  private readonly change = changeOnce({
    isDone: async (availableFrom: string) => {
      const known = await firstValueFrom(this.alerts.getCandidateAvailability());
      return formatDate(known?.availableFrom) === availableFrom;
    },
    send: (availableFrom) => {
      const request = this.alerts.updateAvailability({ availableFrom });
      return firstValueFrom(request, { defaultValue: null });
    },
  });

  async ask(): Promise<void> {
    const today = new Date();
    const known = await this.lastNotice
      .ask(this.alerts.getCandidateAvailability())
      .catch(() => null);
    const { availableFrom = null } = known ?? {};
    const isAhead = availableFrom !== null && differenceInDates(today, availableFrom) > 0;
    const { PopCalenderComponent } = await import('@app/ui/pop-calendar/pop-calendar.component');
    await this.feedback.alertClosed();
    const pick = await PopCalenderComponent.open({
      title: 'When are you available?',
      objConfig: {
        fromDate: today,
        toDate: addDate(today, 20, 'y'),
        inputDate: isAhead ? availableFrom : null,
      },
    });
    if (pick) await this.save(formatDate(pick.date));
  }

  /** False when it failed, which is shown. */
  async save(availableFrom: string): Promise<boolean> {
    if (!(await this.changes.send(this.change, availableFrom))) return false;
    const message = 'Your Information is now updated.';
    await this.feedback.tell({ header: 'Success!', message, buttons: ['OK'] });
    this.profile.percentageChange.next();
    return true;
  }
}
