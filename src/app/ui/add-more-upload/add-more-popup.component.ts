import { Component, type Signal, computed, inject, input, signal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { ModalController } from '@ionic/angular/modal-controller';
import { CustomButtonsComponent } from '../custom-buttons/custom-buttons.component';
import { IconComponent } from '../icon/icon.component';
import { askOnSheet } from '../sheet';

/** True: pick another file; false: upload them all; "clearData": throw them away. */
export type UploadAction = boolean | 'clearData';

export interface UploadOptions {
  /**
   * The page's own list, so that files picked meanwhile show at once. A PDF is "PDFDATA//" and its base64
   * text, a picture its base64 text.
   */
  readonly imageData: Signal<readonly string[]>;
  /** Asks for a comment for the payroll team. */
  readonly uploadOnlyCommentBoxTc?: boolean;
  readonly isComplianceUpload?: boolean;
  readonly parentFunction: (action: UploadAction, comment?: string) => void;
}

const mostFiles = 4;

/** The files of an upload before they are sent. It picks and sends nothing itself: its page does. */
@Component({
  selector: 'app-add-more-popup',
  imports: [CustomButtonsComponent, IconComponent],
  templateUrl: './add-more-popup.component.html',
  styleUrl: './add-more-popup.component.scss',
})
export class AddMorePopupComponent {
  private readonly element = inject(IonModalToken);

  readonly imageData = input.required<Signal<readonly string[]>>();
  readonly uploadOnlyCommentBoxTc = input(false);
  readonly isComplianceUpload = input(false);
  readonly parentFunction = input.required<UploadOptions['parentFunction']>();

  protected readonly closeIcon = '/assets/icon/close-modal-x.svg';
  protected readonly notesText = signal('');
  protected readonly files = computed(() =>
    this.imageData()().map((entry) =>
      entry.startsWith('PDFDATA')
        ? { isPdf: true, src: '/assets/icon/icon-pdf.svg' }
        : { isPdf: false, src: `data:image/png;base64,${entry}` },
    ),
  );
  protected readonly isFull = computed(() => this.files().length >= mostFiles);

  /** Completes when the sheet has closed, for whatever reason. */
  static async open(modals: ModalController, options: UploadOptions): Promise<void> {
    await askOnSheet(modals, AddMorePopupComponent, {
      name: 'Files to upload',
      inputs: options,
      cssClass: 'add-more-modal app-sheet',
      backdropDismiss: false,
    });
  }

  protected addMore(): void {
    this.parentFunction()(true, this.notesText());
  }

  protected async save(): Promise<void> {
    this.parentFunction()(false, this.notesText());
    await this.element.dismiss();
  }

  protected async discard(): Promise<void> {
    this.parentFunction()('clearData');
    await this.element.dismiss();
  }
}
