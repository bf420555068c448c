import { Component, computed, inject, input } from '@angular/core';
import { ICON_INFO_PNG } from '@app/core/app-icons';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { stepButton } from '@app/ui/custom-buttons/button-kinds';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { DocumentCollector } from '@app/ui/documents/document-collector';
import { DoneMarkComponent } from '@app/ui/done-mark/done-mark.component';
import { ResumeFile } from '../../resume-file';
import { StoredResumeComponent } from '../../stored-resume.component';

const accepts = ['pdf', 'doc', 'docx', 'odt', 'jpg', 'jpeg', 'png'];

/** The stored resume, and the way to another one. */
@Component({
  selector: 'app-resume-upload',
  imports: [CustomButtonsComponent, DoneMarkComponent, StoredResumeComponent],
  templateUrl: './resume-upload.component.html',
  styleUrl: './resume-upload.component.scss',
})
export class ResumeUploadComponent {
  private readonly documents = inject(DocumentCollector);
  private readonly overlays = inject(OverlayService);
  protected readonly resume = inject(ResumeFile);

  /** The parts that are entered by hand make a resume, too. */
  readonly isBuilt = input.required<boolean>();

  protected readonly buttonType = computed(() => {
    const summary = this.resume.summary();
    return stepButton(summary && (this.isBuilt() || Boolean(summary.resumeName)));
  });
  protected readonly icons = { info: ICON_INFO_PNG };

  protected async selectResume(): Promise<void> {
    const file = await this.documents.pick({ accepts });
    if (file) await this.resume.send(file);
  }

  protected explainYears(event: Event): void {
    void this.overlays.showInfoPopover(
      event,
      'To ensure you meet the experience and qualifications for applied jobs, your employment history from the last 7 years is required for verification.',
    );
  }
}
