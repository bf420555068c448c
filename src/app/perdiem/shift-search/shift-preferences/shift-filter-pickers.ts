import { Service, inject } from '@angular/core';
import { addDate, formatDate } from '@app/core/calculations';
import { OverlayControllers } from '@app/core/feedback/overlay-controllers';
import { FacilityPicker } from '@app/search/facility-picker';
import { isSameChoice } from '@app/search/location-rules';
import { optionsUnder } from '@app/ui/multi-select/multi-select-rules';
import { inStates, withCareer, withFacilities } from './shift-filter';
import { ShiftFilterState } from './shift-filter.state';

/** Criteria that are chosen from a list on a sheet, and what the sheet calls them. */
const titles = {
  offerings: 'Career Field',
  professions: 'Profession',
  specialties: 'Specialty',
  shifts: 'Shift',
  charting: 'Charting',
  orgStates: 'State',
} as const;
export type ListCriterion = keyof typeof titles;

/** Opens the sheets of the criteria, and draws the consequences of what was chosen. */
@Service({ autoProvided: false })
export class ShiftFilterPickers {
  private readonly controllers = inject(OverlayControllers);
  private readonly facilities = inject(FacilityPicker);
  private readonly state = inject(ShiftFilterState);

  async choose(key: ListCriterion): Promise<void> {
    if (['professions', 'specialties'].includes(key) && !(await this.state.provideChoices()))
      return;
    const { MultiSelectComponent } = await import('@app/ui/multi-select/multi-select.component');
    const result = await MultiSelectComponent.open(await this.controllers.modals(), {
      prefType: key,
      prefLabel: titles[key],
      multiSelect: key !== 'offerings',
      showCompactOption: key === 'orgStates',
      jobPreferenceData: () => ({ [key]: optionsUnder(this.state.lists(), key) }),
      selectedJobPref: this.state.criteria(),
    });
    const chosen = result && optionsUnder(result.localJobPref, key);
    // Who saves the same choice again loses nothing that hangs on it.
    if (!chosen || isSameChoice(chosen, optionsUnder(this.state.criteria(), key))) return;
    if (key === 'orgStates') this.state.change((filter) => inStates(filter, chosen));
    else if (key !== 'offerings') this.state.change(() => result.localJobPref);
    else {
      this.state.change((filter) => withCareer(filter, chosen));
      await this.state.provideChoices();
    }
  }

  async chooseFacilities(): Promise<void> {
    const chosen = await this.facilities.choose(this.state.criteria().clients);
    if (chosen) this.state.change((filter) => withFacilities(filter, chosen));
  }

  async chooseDate(): Promise<void> {
    const { PopCalenderComponent } = await import('@app/ui/pop-calendar/pop-calendar.component');
    const pick = await PopCalenderComponent.open(await this.controllers.popovers(), {
      title: 'Shift Date',
      objConfig: {
        inputDate: this.state.criteria().shiftDate ?? null,
        fromDate: new Date(),
        toDate: addDate(new Date(), 20, 'y'),
      },
    });
    if (pick) this.setDate(formatDate(pick.date));
  }

  setDate(shiftDate: string | null): void {
    this.state.change((filter) => ({ ...filter, shiftDate }));
  }
}
