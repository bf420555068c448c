import { Service, inject } from '@angular/core';
import { addDate, formatDate } from '@app/core/calculations';
import { OverlayControllers } from '@app/core/feedback/overlay-controllers';
import type { SelectOption } from '@app/core/select-option';
import type { MultiSelectSettings } from '@app/ui/multi-select/multi-select.component';
import { optionsUnder } from '@app/ui/multi-select/multi-select-rules';
import type { Criterion, SearchPreference } from './criteria-rules';
import { isSameChoice } from './location-rules';

interface CriterionList extends Pick<MultiSelectSettings, 'showCompactOption' | 'stateFilterHint'> {
  readonly label: string;
  readonly options: readonly SelectOption[];
}

/** A search keeps one of each. */
const single: readonly Criterion[] = ['offerings', 'hospitalSize', 'jobTypes'];

/** Opens the sheets in which one criterion of a search is chosen. */
@Service()
export class CriterionSheet {
  private readonly controllers = inject(OverlayControllers);

  /** The criteria with the choice. None without one, or for the same one: nothing that hangs on it is lost then. */
  async choose<Criteria extends SearchPreference>(
    criteria: Criteria,
    key: Criterion,
    { label: prefLabel, options, ...look }: CriterionList,
  ): Promise<Criteria | undefined> {
    const { MultiSelectComponent } = await import('@app/ui/multi-select/multi-select.component');
    const result = await MultiSelectComponent.open(await this.controllers.modals(), {
      ...look,
      prefType: key,
      prefLabel,
      multiSelect: !single.includes(key),
      jobPreferenceData: () => ({ [key]: options }),
      selectedJobPref: criteria,
    });
    const changed = result?.localJobPref as Criteria | undefined;
    const isNew = changed && !isSameChoice(optionsUnder(changed, key), optionsUnder(criteria, key));
    return isNew ? changed : undefined;
  }

  /** "YYYY-MM-DD", from today on; none without a choice. */
  async chooseDay(title: string, current: string | null = null): Promise<string | undefined> {
    const { PopCalenderComponent } = await import('@app/ui/pop-calendar/pop-calendar.component');
    const fromDate = new Date();
    const pick = await PopCalenderComponent.open(await this.controllers.popovers(), {
      title,
      objConfig: { fromDate, toDate: addDate(fromDate, 20, 'y'), inputDate: current },
    });
    return pick && formatDate(pick.date);
  }
}
