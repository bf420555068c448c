import { Service, inject } from '@angular/core';
import { AlertMaker } from '@app/search/alert-maker';
import { SearchCriteria } from './search-criteria';

/** Makes a job alert of what is searched for. */
@Service({ autoProvided: false })
export class SearchAlert {
  private readonly alerts = inject(AlertMaker);
  private readonly criteria = inject(SearchCriteria);

  async create(): Promise<void> {
    if (!(await this.criteria.provideChoices())) return;
    await this.alerts.make({
      search: this.criteria.preferenceDetails(),
      lists: this.criteria.jobPreferenceData(),
    });
  }
}
