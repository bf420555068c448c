import { inject, Service } from '@angular/core';
import { JobType } from '@app/core/options';
import { isSameId } from '@app/core/same-id';
import { AlertMaker } from '@app/search/alert-maker';
import { offeredFrequencies } from '@app/search/alert-rules';
import type { AlertFrequencyChoice } from '@app/search/notification-frequency-modal.component';
import { type ShiftFilterPreference, toShiftAlert } from './shift-filter';
import { ShiftFilterState } from './shift-filter.state';

/** Makes a job alert of the filter, which remembers it. */
@Service({ autoProvided: false })
export class ShiftAlert {
  private readonly maker = inject(AlertMaker);
  private readonly state = inject(ShiftFilterState);

  async onAlertMe(): Promise<void> {
    const { candidateJobAlertSchedulerFrequencies: frequencies } = this.state.lists();
    const frequenciesList = offeredFrequencies(frequencies, JobType.PerDiem);
    let announced = this.state.criteria();
    const made = await this.maker.ask({ frequenciesList }, (choice) => {
      announced = this.announcedBy(choice);
      return toShiftAlert(announced, choice);
    });
    if (made) this.state.change(() => announced);
  }

  private announcedBy({ alertName, frequencyId }: AlertFrequencyChoice): ShiftFilterPreference {
    const { candidateJobAlertSchedulerFrequencies: frequencies = [] } = this.state.lists();
    return {
      ...this.state.criteria(),
      jobTypes: [],
      notificationTitle: alertName,
      prnPreference: true,
      candidateJobAlertSchedulerFrequencies: frequencies.filter(({ value }) =>
        isSameId(value, frequencyId),
      ),
    };
  }
}
