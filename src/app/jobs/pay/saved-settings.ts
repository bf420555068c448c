import { inject } from '@angular/core';
import type {
  CandidatePayPackagePreference,
  CandidatePayPackageRequest,
} from '@app/core/api/pay-package-records';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { WaitService } from '@app/core/feedback/wait.service';
import { type FormSaving, saveWith } from '@app/core/forms/save-with';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { type Observable, firstValueFrom } from 'rxjs';

interface SettingsToSave {
  /** The record with what the sheet has changed. */
  readonly record: () => CandidatePayPackagePreference;
  readonly submit: (
    request: CandidatePayPackageRequest,
    id: number | undefined,
  ) => Observable<CandidatePayPackagePreference>;
  readonly message: string;
}

/** How a sheet saves the standing settings: it tells so, and closes with the record as it is now. */
export function savedSettings({ record, submit, message }: SettingsToSave): FormSaving {
  const element = inject(IonModalToken);
  const feedback = inject(FeedbackService);
  const wait = inject(WaitService);
  return saveWith({
    send: async () => {
      const settings = record();
      const request = submit(toRequest(settings), settings.id);
      const { id } = await firstValueFrom(wait.wrap(request));
      return { ...settings, id };
    },
    saved: async (settings) => {
      await feedback.tell({ message, buttons: ['Ok'] });
      await element.dismiss(settings);
    },
  });
}

function toRequest(settings: CandidatePayPackagePreference): CandidatePayPackageRequest {
  const { candidateId, dealSheetHousingTypeId, autoSubmittal } = settings;
  const { travelAmount = null, benefitIds } = settings;
  return {
    ...{ candidateId, dealSheetHousingTypeId, autoSubmittal, travelAmount },
    benefitIds: benefitIds ?? [],
  };
}
