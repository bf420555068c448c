import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { OverlayControllers } from '@app/core/feedback/overlay-controllers';
import { WaitService } from '@app/core/feedback/wait.service';
import { GlobalService } from '@app/core/global.service';
import { JobType } from '@app/core/options';
import { offeredFrequencies } from '@app/jobs/alerts/alert-choice-rules';
import { MyAlertService } from '@app/jobs/alerts/my-alert.service';
import type { AlertFrequencyChoice } from '@app/jobs/alerts/notification-frequency-modal.component';
import { firstValueFrom } from 'rxjs';
import { type ShiftFilter, toShiftAlert } from './shift-filter';
import { ShiftFilterState } from './shift-filter.state';

/** Makes a job alert of the filter. */
@Service({ autoProvided: false })
export class ShiftAlert {
  private readonly alerts = inject(MyAlertService);
  private readonly controllers = inject(OverlayControllers);
  private readonly feedback = inject(FeedbackService);
  private readonly global = inject(GlobalService);
  private readonly router = inject(Router);
  private readonly state = inject(ShiftFilterState);
  private readonly wait = inject(WaitService);

  async create(): Promise<void> {
    const { NotificationFrequencyModalComponent } =
      await import('@app/jobs/alerts/notification-frequency-modal.component');
    const frequencies = this.state.lists().candidateJobAlertSchedulerFrequencies;
    const alertId = await NotificationFrequencyModalComponent.open(
      await this.controllers.modals(),
      {
        frequenciesList: offeredFrequencies(frequencies, JobType.PerDiem),
        saveAction: (choice) => this.save(choice),
      },
    );
    if (alertId !== undefined) await this.confirm();
  }

  private async save(choice: AlertFrequencyChoice): Promise<number> {
    const { candidateJobAlertSchedulerFrequencies: frequencies = [] } = this.state.lists();
    const filter: ShiftFilter = {
      ...this.state.criteria(),
      jobTypes: [],
      notificationTitle: choice.alertName,
      prnPreference: true,
      candidateJobAlertSchedulerFrequencies: frequencies.filter(
        ({ value }) => value === choice.frequencyId,
      ),
    };
    const request = this.alerts.createNewAlert(toShiftAlert(filter, choice));
    const { id, prnAssociated } = await firstValueFrom(this.wait.wrap(request));
    if (prnAssociated) this.global.updateMenuSubject.next();
    this.state.change(() => filter);
    return id;
  }

  private async confirm(): Promise<void> {
    const openAlerts = () => void this.router.navigateByUrl('/user/my-alerts');
    await this.feedback.presentAlert({
      header: 'Success!',
      message: 'We will keep you updated with your new matches!',
      backdropDismiss: false,
      buttons: [{ text: 'View My Alerts', handler: openAlerts }, 'Keep Searching'],
    });
  }
}
