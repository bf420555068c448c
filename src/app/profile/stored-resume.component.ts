import { Component, computed, inject } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import { FileService } from '@app/core/documents/file.service';
import { WaitService } from '@app/core/feedback/wait.service';
import { ResponseHandler } from '@app/core/requests/response-handler';
import { CustomProgressBarComponent } from '@app/ui/gauge/custom-progress-bar.component';
import { defer } from 'rxjs';
import { ProfileService } from './profile.service';
import { ResumeFile } from './resume-file';

/** The candidate's resume: on its way, or stored and to be opened by a tap. */
@Component({
  selector: 'app-stored-resume',
  imports: [CustomProgressBarComponent],
  template: `
    @if (resume.upload(); as upload) {
      <div class="upload">
        <span class="name">{{ upload.name }}</span>
        <app-custom-progress-bar [value]="upload.sent" />
        <button type="button" class="app-link" (click)="resume.giveUp()">Cancel</button>
      </div>
    } @else if (resume.hasFailed()) {
      <p class="app-error">
        Your stored resume didn’t load.
        <button type="button" class="app-link" (click)="resume.load()">Try again</button>
      </p>
    } @else if (resume.summary()?.resumeName) {
      <button type="button" class="app-link name" (click)="downloadResume()">
        {{ resume.summary()?.resumeName }}
      </button>
      @if (updated()) {
        <p class="date">Updated {{ updated() }}</p>
      }
    }
  `,
  styles: `
    :host {
      display: block;

      &:empty {
        display: none;
      }
    }

    .name {
      overflow-wrap: anywhere;
      text-align: start;
    }

    /* As high as a thumb needs, with the lines around it as close as to any text. */
    button.name {
      margin-block: calc(-1 * var(--app-space-2));
      padding-block: var(--app-space-2);
      text-decoration: underline;
    }

    .date {
      color: var(--app-muted);
      font-size: var(--app-text-medium);
    }

    .upload {
      display: grid;
      grid-template-columns: minmax(0, 1fr) auto;
      gap: 0 var(--app-space-3);
      align-items: center;

      .name {
        grid-column: 1 / -1;
        font-weight: 600;
      }
    }
  `,
})
export class StoredResumeComponent {
  private readonly files = inject(FileService);
  private readonly profiles = inject(ProfileService);
  private readonly responses = inject(ResponseHandler);
  private readonly wait = inject(WaitService);
  protected readonly resume = inject(ResumeFile);

  protected readonly updated = computed(() =>
    formatDate(this.resume.summary()?.lastUpdatedResumeDate, 'MM/DD/YYYY'),
  );

  protected downloadResume(): void {
    // Whose session has ended has no resume to ask for.
    this.wait.wrap(defer(() => this.profiles.downloadResume())).subscribe({
      next: (response) => void this.files.startFileDownload(response),
      error: (error: unknown) => this.responses.tellFailure(error),
    });
  }
}
