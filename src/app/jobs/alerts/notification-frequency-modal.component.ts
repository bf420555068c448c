import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { JobType } from '@app/core/options';
import type { SelectOption } from '@app/core/select-option';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { RadioGroupComponent } from '@app/ui/radio-group/radio-group.component';
import { askOnSheet } from '@app/ui/sheet';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { ModalController } from '@ionic/angular/modal-controller';
import { inAlertOrder, offeredFrequencies } from './alert-choice-rules';
import type { JobAlertPreference } from './job-alert-records';
import type { AlertFrequencyOption } from '../job-filters';
import { MyAlertService, nameExists } from './my-alert.service';

export interface AlertFrequencyChoice {
  readonly alertName: string;
  readonly frequencyId: number;
  readonly frequencyCode: string;
  /** None when the sheet was opened without job types. */
  readonly selectedJobType: SelectOption | undefined;
}

export interface NotificationFrequencySettings {
  readonly frequenciesList: readonly AlertFrequencyOption[] | undefined;
  /** Without it the sheet doesn't ask for the job type. */
  readonly jobTypeList?: readonly SelectOption[];
  readonly selectedJobTypeItem?: SelectOption['value'] | null;
  /** The alert to be changed; it keeps its name. */
  readonly savedAlert?: JobAlertPreference;
  /** Saves the alert and gives its id. The sheet stays open for another try when this fails. */
  readonly saveAction: (choice: AlertFrequencyChoice) => Promise<number>;
}

/** The last step to a job alert: its name, its job type and how often it tells of matches. */
@Component({
  selector: 'app-notification-frequency-modal',
  imports: [CustomButtonsComponent, RadioGroupComponent],
  templateUrl: './notification-frequency-modal.component.html',
  styleUrl: './notification-frequency-modal.component.scss',
})
export class NotificationFrequencyModalComponent implements OnInit {
  private readonly alerts = inject(MyAlertService);
  private readonly element = inject(IonModalToken);
  private readonly feedback = inject(FeedbackService);

  readonly settings = input.required<NotificationFrequencySettings>();

  protected readonly name = signal('');
  protected readonly jobType = signal<SelectOption['value'] | null | undefined>(undefined);
  protected readonly frequencyId = signal<SelectOption['value'] | null | undefined>(undefined);
  protected readonly isSaving = signal(false);
  private readonly takenName = signal<string | undefined>(undefined);

  protected readonly jobTypes = computed(() => inAlertOrder(this.settings().jobTypeList));
  protected readonly frequencies = computed(() =>
    offeredFrequencies(this.settings().frequenciesList, this.jobType()),
  );
  protected readonly isNameTaken = computed(() => this.name().trim() === this.takenName());
  /** What keeps the alert from being saved, where no message at a field says so. */
  protected readonly missing = computed(() => {
    if (this.choice() || this.isNameTaken()) return '';
    if (!this.name().trim()) return 'Give the alert a name.';
    const isJobTypeMissing = this.jobTypes().length > 0 && this.jobType() === undefined;
    return isJobTypeMissing
      ? 'Choose a job type.'
      : 'Choose how often you want to hear of matches.';
  });
  protected readonly choice = computed<AlertFrequencyChoice | undefined>(() => {
    const alertName = this.name().trim();
    const frequency = this.frequencies().find((each) => each.value === this.frequencyId());
    const selectedJobType = this.jobTypes().find((each) => each.value === this.jobType());
    const isJobTypeMissing = this.jobTypes().length > 0 && !selectedJobType;
    if (!alertName || this.isNameTaken() || !frequency || isJobTypeMissing) return undefined;
    const { value, code } = frequency;
    return { alertName, frequencyId: Number(value), frequencyCode: code, selectedJobType };
  });

  /** The id of the saved alert, or none when the sheet was left without one. */
  static open(
    modals: ModalController,
    settings: NotificationFrequencySettings,
  ): Promise<number | undefined> {
    return askOnSheet<number>(modals, NotificationFrequencyModalComponent, {
      id: 'notification-frequency-class-on-alert-me',
      name: 'Job alert',
      inputs: { settings },
      cssClass: 'notification-frequency-class app-sheet',
      backdropDismiss: false,
    });
  }

  ngOnInit(): void {
    const { savedAlert, selectedJobTypeItem, frequenciesList } = this.settings();
    if (savedAlert) {
      const frequency = frequenciesList?.find((each) => each.code === savedAlert.frequencyCode);
      this.name.set(savedAlert.alertName);
      this.frequencyId.set(frequency?.value);
    }
    this.chooseJobType(selectedJobTypeItem);
  }

  protected chooseJobType(jobType: SelectOption['value'] | null | undefined): void {
    this.jobType.set(jobType);
    if (jobType === JobType.PerDiem) this.frequencyId.set(undefined);
  }

  protected checkName(): void {
    const name = this.name().trim();
    this.name.set(name);
    if (!name) return;
    this.alerts.alertNameValidations(name).subscribe({
      next: (isTaken) => {
        if (isTaken) this.takenName.set(name);
        else if (this.takenName() === name) this.takenName.set(undefined);
      },
      // Saving finds out.
      error: () => undefined,
    });
  }

  protected async save(): Promise<void> {
    const choice = this.choice();
    if (!choice || this.isSaving()) return;
    this.isSaving.set(true);
    try {
      await this.element.dismiss(await this.settings().saveAction(choice), 'done');
    } catch (error) {
      // A name or search that exists already has been told.
      if (!nameExists(error)) await this.feedback.presentErrorToast({ duration: 5000 });
    } finally {
      this.isSaving.set(false);
    }
  }

  protected async close(): Promise<void> {
    await this.element.dismiss();
  }
}
