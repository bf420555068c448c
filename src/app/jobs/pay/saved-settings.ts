import { inject } from '@angular/core';
import { PayPackageApi } from '@app/core/api/pay-package-api';
import type {
  CandidatePayPackagePreference,
  CandidatePayPackageRequest,
} from '@app/core/api/pay-package-records';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { type FormSaving, saveWith } from '@app/core/forms/save-with';
import { type Edit, overNewest } from '@app/core/requests/over-newest';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { firstValueFrom, map, type Observable } from 'rxjs';

type Settings = CandidatePayPackagePreference;

interface SettingsToSave {
  /** Of the record only what the sheet shows. */
  readonly edit: () => Edit<Partial<Settings>>;
  readonly submit: (
    request: CandidatePayPackageRequest,
    id: number | undefined,
  ) => Observable<Settings | null>;
  readonly message: string;
}

/** How a sheet saves the standing settings: it tells so, and closes. */
export function savedSettings({ edit, submit, message }: SettingsToSave): FormSaving {
  const api = inject(PayPackageApi);
  const sheet = inject(IonModalToken);
  const feedback = inject(FeedbackService);
  return saveWith({
    // Everybody has one record of them.
    arrived: async () => (await firstValueFrom(api.getCandidatePayPackageDetails())) ?? undefined,
    send: async (arrived) => {
      const { shown, edited } = edit();
      // What a try without an answer has stored may be other than what was shown: then the whole sheet counts.
      const changes = { shown: arrived ? {} : shown, edited } as Edit<Settings>;
      const stored = api.getSettings().pipe(map((all) => all.candidatePayPackageDetails));
      const settings = await overNewest(stored, changes);
      await firstValueFrom(submit(toRequest(settings), settings.id));
    },
    saved: async () => {
      await feedback.tell({ message, buttons: ['Ok'] });
      await sheet.dismiss(true);
    },
  });
}

function toRequest(settings: Settings): CandidatePayPackageRequest {
  const { candidateId, dealSheetHousingTypeId, autoSubmittal } = settings;
  const { travelAmount = null, benefitIds } = settings;
  return {
    ...{ candidateId, dealSheetHousingTypeId, autoSubmittal, travelAmount },
    benefitIds: benefitIds ?? [],
  };
}
