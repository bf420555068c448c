import { Component, inject, viewChild } from '@angular/core';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { WaitService } from '@app/core/feedback/wait.service';
import { ResponseHandler } from '@app/core/requests/response-handler';
import { openSheet } from '@app/ui/sheet';
import type { ModalController } from '@ionic/angular/modal-controller';
import { lastValueFrom, map } from 'rxjs';
import { CandidateProfileService } from '../../candidate-profile.service';
import { CredentialsService } from '../credentials.service';
import { PaperListComponent, type PaperSection } from '../paper-list.component';
import { licenseRow } from '../paper-rules';

/** The candidate's professional licences. */
@Component({
  selector: 'app-license',
  imports: [PaperListComponent],
  template: `<app-paper-list [section]="section" (deleteWanted)="onDeleteLicense($event)" />`,
})
export class LicensePage {
  private readonly credentials = inject(CredentialsService);
  private readonly feedback = inject(FeedbackService);
  private readonly profile = inject(CandidateProfileService);
  private readonly responses = inject(ResponseHandler);
  private readonly wait = inject(WaitService);

  private readonly list = viewChild.required(PaperListComponent);
  protected readonly section: PaperSection = {
    key: 'licenses',
    heading: 'Licenses',
    addText: 'Add License',
    empty: {
      title: 'No licenses yet',
      text: 'Add one for each state in which you may work.',
    },
    load: () =>
      this.credentials
        .getLicenseList()
        .pipe(map((records) => records.map((each) => licenseRow(each, new Date())))),
    openForm: async (modals, id) => {
      const { LicenseAddEditPage } = await import('../license-add-edit/license-add-edit.page');
      await LicenseAddEditPage.open(modals, id);
    },
  };

  /** Ends when the sheet is closed. */
  static async open(modals: ModalController): Promise<void> {
    const sheet = await openSheet(modals, LicensePage, { name: 'Licenses' });
    await sheet.onDidDismiss();
  }

  ionViewWillEnter(): void {
    void this.list().load();
  }

  protected async onDeleteLicense(candidateProfLicenseId: number): Promise<void> {
    const isSure = await this.feedback.ask({
      message: 'Are you sure to want to delete this information?',
      no: 'No',
      yes: 'Yes',
      loses: 'yes',
    });
    if (!isSure) return;
    const request = this.credentials.deleteLicenseList(candidateProfLicenseId);
    try {
      await lastValueFrom(this.wait.wrap(request));
      const message = 'License has been successfully deleted!';
      await this.feedback.tell({ message, buttons: ['Ok'] });
      this.profile.percentageChange.next();
    } catch (error) {
      await this.responses.tell(error);
    }
    await this.list().load();
  }
}
