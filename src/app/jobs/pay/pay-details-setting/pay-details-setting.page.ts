import type {
  CandidatePayPackageOptions,
  CandidatePayPackagePreference,
} from '@app/core/api/pay-package-records';
import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';
import type { ModalController } from '@ionic/angular/modal-controller';

/** What the sheet begins with. */
export interface PayPackageSettings {
  readonly candidatePayPackageData: CandidatePayPackageOptions;
  readonly candidatePayPackageDetails: CandidatePayPackagePreference;
  /** The benefits can be viewed but not changed any more. */
  readonly isFinalDealSheet: boolean;
}

/** The candidate's standing choice of housing, travel allowance and benefits. */
export class PayDetailsSettingPage {
  static open(
    modals: ModalController,
    // eslint-disable-next-line @typescript-eslint/no-unused-vars -- The plain sheet shows none of it.
    settings: PayPackageSettings,
  ): Promise<HTMLIonModalElement> {
    return PlainSheetComponent.open(modals, 'Pay Package Settings');
  }
}
