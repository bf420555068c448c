import { Injector, Service, inject } from '@angular/core';
import { preload } from '@app/core/idle';
import { SearchCriteria } from './search-criteria';

const loadMaker = () => import('@app/search/alert-maker');

/** Makes a job alert of what is searched for. */
@Service({ autoProvided: false })
export class SearchAlert {
  private readonly criteria = inject(SearchCriteria);
  private readonly injector = inject(Injector);

  constructor() {
    preload(loadMaker);
  }

  async create(): Promise<void> {
    if (!(await this.criteria.provideChoices())) return;
    const { AlertMaker } = await loadMaker();
    await this.injector.get(AlertMaker).make({
      search: this.criteria.preferenceDetails(),
      lists: this.criteria.jobPreferenceData(),
    });
  }
}
