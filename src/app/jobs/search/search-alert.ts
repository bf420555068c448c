import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { GlobalService } from '@app/core/global.service';
import { OverlayControllers } from '@app/core/feedback/overlay-controllers';
import { WaitService } from '@app/core/feedback/wait.service';
import { firstValueFrom } from 'rxjs';
import { MyAlertService } from '../alerts/my-alert.service';
import type { AlertFrequencyChoice } from '../alerts/notification-frequency-modal.component';
import { alertJobType, toAlert } from './alert-rules';
import { SearchCriteria } from './search-criteria';

/** Makes a job alert of what is searched for. */
@Service({ autoProvided: false })
export class SearchAlert {
  private readonly alerts = inject(MyAlertService);
  private readonly controllers = inject(OverlayControllers);
  private readonly criteria = inject(SearchCriteria);
  private readonly feedback = inject(FeedbackService);
  private readonly global = inject(GlobalService);
  private readonly router = inject(Router);
  private readonly wait = inject(WaitService);

  async create(): Promise<void> {
    if (!(await this.criteria.provideChoices())) return;
    const { NotificationFrequencyModalComponent } =
      await import('../alerts/notification-frequency-modal.component');
    const { candidateJobAlertSchedulerFrequencies, jobTypes } = this.criteria.jobPreferenceData();
    const alertId = await NotificationFrequencyModalComponent.open(
      await this.controllers.modals(),
      {
        frequenciesList: candidateJobAlertSchedulerFrequencies,
        jobTypeList: jobTypes ?? [],
        selectedJobTypeItem: alertJobType(this.criteria.preferenceDetails()),
        saveAction: (choice) => this.save(choice),
      },
    );
    if (alertId !== undefined) await this.confirm();
  }

  private async save(choice: AlertFrequencyChoice): Promise<number> {
    const { candidateJobAlertSchedulerFrequencies } = this.criteria.jobPreferenceData();
    const alert = toAlert(
      this.criteria.preferenceDetails(),
      choice,
      candidateJobAlertSchedulerFrequencies,
    );
    const saved = await firstValueFrom(this.wait.wrap(this.alerts.createNewAlert(alert)));
    if (saved.prnAssociated) this.global.updateMenuSubject.next();
    return saved.id;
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
