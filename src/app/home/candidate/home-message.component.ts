import {
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import type { DashboardAnnouncement } from '@app/core/api/dashboard-records';
import { DASHBOARD_BROADCAST } from '@app/core/app-icons';
import { IconComponent } from '@app/ui/icon/icon.component';

/** The first thing on the home screen: what can't wait, or else a welcome with the agency's news. */
@Component({
  selector: 'app-home-message',
  imports: [IconComponent],
  host: { class: 'app-card', '[class.urgent]': 'isUrgent()' },
  template: `
    <app-icon keepsColours size="24" [src]="broadcastIcon" />
    @if (isUrgent()) {
      <div>
        <h1>{{ firstName() ? 'Hi ' + firstName() : 'Hi' }},</h1>
        <p class="review">Review your urgent items:</p>
        @if (announcement().revisedRiderLink) {
          <button type="button" class="app-opens" (click)="riderWanted.emit()">
            Sign Revised Contract
          </button>
        }
        @if (announcement().jobType) {
          <button type="button" class="app-opens" (click)="offersWanted.emit()">
            Outstanding Offers
          </button>
        }
      </div>
    } @else {
      <div>
        <h1>{{ firstName() ? 'Welcome ' + firstName() : 'Welcome' }}!</h1>
        @if (perDiemNote(); as note) {
          <button type="button" class="app-opens" (click)="scheduleWanted.emit()">
            {{ note }}
          </button>
        }
        @if (text(); as message) {
          <p #announcementText class="text">{{ message }}</p>
          @if (isCut()) {
            <button type="button" class="app-link more" (click)="moreWanted.emit()">
              See more...
            </button>
          }
        }
      </div>
    }
  `,
  styleUrl: './home-message.component.scss',
})
export class HomeMessageComponent {
  readonly firstName = input.required<string>();
  readonly announcement = input.required<DashboardAnnouncement>();
  /** The agency's news. */
  readonly text = input.required<string>();
  /** How to get per-diem work back, for who had it. */
  readonly perDiemNote = input('');
  readonly riderWanted = output();
  readonly offersWanted = output();
  readonly moreWanted = output();
  readonly scheduleWanted = output();

  protected readonly broadcastIcon = DASHBOARD_BROADCAST;
  protected readonly isUrgent = computed(() => {
    const { revisedRiderLink, jobType } = this.announcement();
    return Boolean(revisedRiderLink || jobType);
  });
  /** Three lines don't hold the whole text. */
  protected readonly isCut = signal(false);
  private readonly paragraph = viewChild<ElementRef<HTMLElement>>('announcementText');

  constructor() {
    afterRenderEffect((cleanUp) => {
      this.text();
      const paragraph = this.paragraph()?.nativeElement;
      if (!paragraph) return;
      const measure = () => this.isCut.set(paragraph.scrollHeight > paragraph.clientHeight + 1);
      measure();
      // A turned phone and a larger text need other lines.
      const observer = new ResizeObserver(measure);
      observer.observe(paragraph);
      cleanUp(() => observer.disconnect());
    });
  }
}
