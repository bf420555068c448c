import { Component, computed, input, output } from '@angular/core';
import { TIMECARDS_GREY_RIGHT_ARROW } from '@app/core/app-icons';
import { type TimecardListItem, TimecardSegment } from '../timecard-records';
import { changeText, dayOfMoment, shortDate } from '../timecard-texts';

const looks = {
  [TimecardSegment.Missing]: 'danger',
  [TimecardSegment.Pending]: 'warning',
  [TimecardSegment.Approved]: 'success',
};

/** One timecard of the list; a tap opens it. */
@Component({
  selector: 'app-timecard-card',
  template: `
    <button type="button" class="app-card" (click)="opened.emit()">
      {{ timecard().clientName }}
      <strong>{{ dates() }}</strong>
      @if (status(); as text) {
        <span class="app-tag {{ look() }}">{{ text }}</span>
      }
      <img [src]="arrow" alt="" width="24" height="24" />
    </button>
  `,
  styles: `
    button {
      position: relative;
      display: grid;
      gap: var(--app-space-1);
      justify-items: start;
      width: 100%;
      padding-inline-end: 40px;
      font: inherit;
      text-align: start;
    }

    img {
      position: absolute;
      inset-inline-end: 10px;
      top: calc(50% - 12px);
    }
  `,
})
export class TimecardCardComponent {
  readonly timecard = input.required<TimecardListItem>();
  readonly segment = input.required<TimecardSegment>();
  readonly opened = output();

  protected readonly arrow = TIMECARDS_GREY_RIGHT_ARROW;
  protected readonly look = computed(() => looks[this.segment()]);
  protected readonly dates = computed(() => {
    const { jobId, timeSheetStartDate: start, timeSheetEndDate: end } = this.timecard();
    if (!jobId) return shortDate(end);
    return end ? `${shortDate(start)} - ${shortDate(end)}` : shortDate(start);
  });
  protected readonly status = computed(() => {
    const { payrollLastModifiedDateTime: at, payrollStatusId } = this.timecard();
    const text = at && changeText(this.segment(), payrollStatusId);
    return text ? `${text} ${dayOfMoment(at)}` : undefined;
  });
}
