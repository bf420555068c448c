import { Component, computed, input, output } from '@angular/core';
import { type JobCounts, JobListSegment } from '../job-replies';
import { availableJobs } from './segment-rules';

const tabs = [
  { segment: JobListSegment.HIGHEST_PAYING, name: 'Highest Pay' },
  { segment: JobListSegment.HOT_JOB, name: 'Hot\u00a0Jobs' },
  { segment: JobListSegment.FEATURED, name: 'Featured' },
];

/** The selections of jobs, each with its number, of which one is listed at a time. */
@Component({
  selector: 'app-segment-tabs',
  template: `
    <div role="group" aria-label="Jobs shown">
      @for (tab of tabs(); track tab.segment) {
        <button
          type="button"
          [attr.aria-pressed]="tab.segment === segment()"
          (click)="choose.emit(tab.segment)"
        >
          {{ tab.label }}
        </button>
      }
    </div>
  `,
  styleUrl: '../../ui/list/job-type-tabs.component.scss',
  // As wide as its words: each stands in one line, with large text in two, which have their place before the number.
  styles: `
    :host button {
      align-content: center;
      min-height: clamp(var(--app-touch), (1em - 13px) * 99, 2.9em + 11px);
      font-size: min(0.8125rem, 5.25vw);
      white-space: normal;
    }
  `,
})
export class SegmentTabsComponent {
  /** None while they are counted. */
  readonly counts = input<JobCounts>();
  readonly segment = input.required<JobListSegment>();
  readonly choose = output<JobListSegment>();

  protected readonly tabs = computed(() => {
    const counts = this.counts();
    return tabs.map(({ segment, name }) => ({
      segment,
      label: counts ? `${name} (${availableJobs(counts, segment)})` : name,
    }));
  });
}
