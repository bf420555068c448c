import { Component, computed, DestroyRef, inject } from '@angular/core';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { markup } from '@app/core/feedback/markup';
import { say } from '@app/core/feedback/say';
import { DocumentViewComponent } from '@app/ui/documents/document-view.component';
import { LoadFailedComponent } from '@app/ui/load-failed/load-failed.component';
import { TimecardSegment } from '../timecard-records';
import { TimecardState } from './timecard.state';
import { type ShownDocument, TimecardDocuments } from './timecard-documents';

/** The documents that were uploaded with the timecard; a tap opens one. */
@Component({
  selector: 'app-timecard-documents',
  imports: [DocumentViewComponent, LoadFailedComponent],
  template: `
    <h3>{{ isMissing() ? 'Current Uploads' : 'Uploads' }}</h3>
    @if (documents.failed()) {
      <app-load-failed what="The uploads" (retryWanted)="documents.refresh()" />
    }
    @if (documents.list(); as list) {
      <ul [class.several]="list.length > 1">
        @for (each of list; track each.timesheetDocumentId) {
          <li class="app-card">
            <button type="button" class="document" (click)="documents.downloadDoc(each)">
              <app-document-view [content]="each.content" />
              <span class="name">{{ each.documentName }}</span>
            </button>
            @if (isMissing()) {
              <button
                type="button"
                class="app-icon-button"
                [attr.aria-label]="'Delete ' + each.documentName"
                (click)="onDelete(each)"
              >
                <img src="/assets/icon/bin-icon.svg" alt="" width="22" height="22" />
              </button>
            }
          </li>
        } @empty {
          @if (!documents.failed()) {
            <li class="app-empty">No timecards uploaded.</li>
          }
        }
      </ul>
    } @else if (!documents.failed()) {
      <div class="app-card" aria-hidden="true">
        <span class="app-skeleton" style="height: 200px"></span>
      </div>
    }
  `,
  styleUrl: './timecard-documents.component.scss',
})
export class TimecardDocumentsComponent {
  private readonly feedback = inject(FeedbackService);
  private readonly page = inject(DestroyRef);
  private readonly state = inject(TimecardState);
  protected readonly documents = inject(TimecardDocuments);

  protected readonly isMissing = computed(() => this.state.segment() === TimecardSegment.Missing);

  protected async onDelete(document: ShownDocument): Promise<void> {
    const message = markup`<strong class="vx-black">Are you sure you want to delete this file?</strong>`;
    const isSure = await this.feedback.ask({ message, no: 'No', yes: 'Yes', loses: 'yes' });
    if (!isSure) return;
    // It may have taken until the timecard was closed.
    if (!(await this.documents.deleteDoc(document)) || this.page.destroyed) return;
    say('Deleted');
    this.state.view.set('MANUAL');
    await this.documents.refresh();
  }
}
