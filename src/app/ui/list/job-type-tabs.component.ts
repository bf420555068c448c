import { Component, input, output } from '@angular/core';
import type { JobTypeOption } from '@app/core/calculations';
import { IconComponent } from '../icon/icon.component';

/** The job types of a career, of which one is listed at a time. */
@Component({
  selector: 'app-job-type-tabs',
  imports: [IconComponent],
  template: `
    @if (tabs()?.length) {
      <div role="group" aria-label="Job type">
        @for (tab of tabs(); track tab.value) {
          <button type="button" [attr.aria-pressed]="tab.isActive" (click)="choose.emit(tab)">
            <app-icon keepsColours size="24" [src]="(tab.isActive ? tab.altImg : tab.img) ?? ''" />
            {{ tab.label }}
          </button>
        }
      </div>
    } @else if (failed()) {
      <button type="button" class="failed" (click)="retryWanted.emit()">
        The job types didn’t load.&ngsp;<span>Try again</span>
      </button>
    } @else if (!tabs()) {
      <div aria-hidden="true">
        @for (tab of [1, 2, 3, 4]; track tab) {
          <span class="app-skeleton"></span>
        }
      </div>
    }
  `,
  styleUrl: './job-type-tabs.component.scss',
})
export class JobTypeTabsComponent {
  /** None while they load. */
  readonly tabs = input.required<readonly JobTypeOption[] | undefined>();
  readonly failed = input(false);
  readonly choose = output<JobTypeOption>();
  readonly retryWanted = output();
}
