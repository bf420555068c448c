import { Component, input, output } from '@angular/core';
import { JobType } from '@app/core/options';
import {
  CreateAlertAndAutoSubmitComponent,
  type CreateAlertClick,
} from './create-alert-and-auto-submit.component';

/** Stands in the place of results when a search, or a saved alert, finds none. */
@Component({
  selector: 'app-no-match-create-alert',
  imports: [CreateAlertAndAutoSubmitComponent],
  templateUrl: './no-match-create-alert.component.html',
  styleUrl: './no-match-create-alert.component.scss',
  host: { class: 'app-card' },
})
export class NoMatchCreateAlertComponent {
  /** What the list shows, in the plural: "jobs" or "shifts". */
  readonly jobType = input('jobs');
  /** The job type of the list. */
  readonly selectedJob = input<string | null>();
  /** Jobs come and go by the day, shifts by the hour. */
  readonly isJob = input(true);
  /** The alert whose matches the list shows. */
  readonly preferenceId = input<number | string | null>();
  /** What has to be chosen before an alert can be created: "specialty". */
  readonly missing = input<string>();
  readonly filtersWanted = output();
  // eslint-disable-next-line @angular-eslint/no-output-on-prefix -- the name that all hosts listen to
  readonly onCreateAlertClick = output<CreateAlertClick>();

  protected readonly perDiem = JobType.PerDiem;
}
