import { Component, computed, inject, input } from '@angular/core';
import { Today } from '@app/core/today';
import { daysUntilFileDue, type DueFile, getFileDueDays } from './file-due';

/** When an assignment's compliance file is due; the more urgent, the stronger. Nothing when it isn't. */
@Component({
  selector: 'app-file-due',
  template: `
    @let left = days();
    @if (left !== undefined && left > 0) {
      File due in <span class="due-days">{{ left }}</span> day(s)
    } @else if (left !== undefined) {
      <span [class]="left === 0 ? 'due-today-text' : 'due-past'">{{ text() }}</span>
    }
  `,
  styles: `
    .due-days {
      display: inline-block;
      min-width: 1.25rem;
      border-radius: 6px;
      padding: 0 5px;
      background: var(--app-warning);
      color: #fff;
      font-weight: 700;
      text-align: center;
    }

    .due-today-text {
      color: var(--app-warning);
      font-weight: 700;
    }

    .due-past {
      color: var(--app-danger);
      font-weight: 700;
    }
  `,
})
export class FileDueComponent {
  private readonly today = inject(Today).date;

  readonly file = input.required<DueFile>();

  protected readonly days = computed(() => daysUntilFileDue(this.file(), this.today()));
  protected readonly text = computed(
    () => getFileDueDays(this.file(), { today: this.today() }).msg,
  );
}
