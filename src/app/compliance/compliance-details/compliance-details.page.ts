import { PlainSheetComponent } from '@app/ui/plain-sheet/plain-sheet.component';
import type { ModalController } from '@ionic/angular/modal-controller';

export interface ComplianceDetailsOptions {
  /** The file of a per-diem facility, for one specialty. */
  readonly isPRN?: boolean;
  readonly clientId?: number | string | undefined;
  readonly professionId?: number | string | undefined;
  readonly specialtyId?: number | string | undefined;
  readonly clientName?: string | undefined;
}

/** What a facility still needs from the candidate. */
export class ComplianceDetailsPage {
  /** Ends when the sheet is closed. */
  static readonly open = async (
    modals: ModalController,
    { clientName }: ComplianceDetailsOptions,
  ): Promise<void> => {
    const sheet = await PlainSheetComponent.open(modals, clientName ?? 'Compliance');
    await sheet.onDidDismiss();
  };
}
