import { Component, computed, inject } from '@angular/core';
import { ICON_INFO_PNG, ICON_SUCCESS } from '@app/core/app-icons';
import { errorHandler } from '@app/core/base-page';
import { formatDate, getDate } from '@app/core/calculations';
import { FileService } from '@app/core/documents/file.service';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { WaitService } from '@app/core/feedback/wait.service';
import { ErrorHandleMode } from '@app/core/requests/http-params';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { DocumentCollector } from '@app/ui/documents/document-collector';
import { CustomProgressBarComponent } from '@app/ui/gauge/custom-progress-bar.component';
import { ProfileService } from '../../profile.service';
import { ResumeFile } from '../../resume-file';

const accepts = ['pdf', 'doc', 'docx', 'odt', 'jpg', 'jpeg', 'png'];

/** The stored resume, and the way to another one. */
@Component({
  selector: 'app-resume-upload',
  imports: [CustomButtonsComponent, CustomProgressBarComponent],
  templateUrl: './resume-upload.component.html',
  styleUrl: './resume-upload.component.scss',
})
export class ResumeUploadComponent {
  private readonly documents = inject(DocumentCollector);
  private readonly files = inject(FileService);
  private readonly overlays = inject(OverlayService);
  private readonly profiles = inject(ProfileService);
  private readonly wait = inject(WaitService);
  protected readonly resume = inject(ResumeFile);

  protected readonly icons = { done: ICON_SUCCESS, info: ICON_INFO_PNG };
  protected readonly updated = computed(() =>
    formatDate(getDate(this.resume.summary()?.lastUpdatedResumeDate), 'MM/DD/YYYY'),
  );

  protected async selectResume(): Promise<void> {
    const file = await this.documents.pick({ accepts });
    if (file) await this.resume.send(file);
  }

  protected downloadResume(): void {
    this.wait.wrap(this.profiles.downloadResume(errorHandler(ErrorHandleMode.TOAST))).subscribe({
      next: (response) => void this.files.startFileDownload(response),
      error: () => undefined,
    });
  }

  protected explainYears(event: Event): void {
    void this.overlays.showInfoPopover(
      event,
      'To ensure you meet the experience and qualifications for applied jobs, your employment history from the last 7 years is required for verification.',
    );
  }
}
