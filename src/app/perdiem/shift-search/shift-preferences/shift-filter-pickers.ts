import { inject, Service } from '@angular/core';
import { CriterionSheet, FacilityPicker } from '@app/search/criterion-sheet';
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
type ListCriterion = keyof typeof titles;

/** Opens the sheets of the criteria, and draws the consequences of what was chosen. */
@Service({ autoProvided: false })
export class ShiftFilterPickers {
  private readonly facilities = inject(FacilityPicker);
  private readonly sheets = inject(CriterionSheet);
  private readonly state = inject(ShiftFilterState);

  async choose(key: ListCriterion): Promise<void> {
    if (['professions', 'specialties'].includes(key) && !(await this.state.provideChoices()))
      return;
    const changed = await this.sheets.choose(this.state.criteria(), key, {
      label: titles[key],
      options: optionsUnder(this.state.lists(), key),
      showCompactOption: key === 'orgStates',
    });
    if (!changed) return;
    const chosen = optionsUnder(changed, key);
    if (key === 'orgStates') this.state.change((filter) => inStates(filter, chosen));
    else if (key !== 'offerings') this.state.change(() => changed);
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
    const shiftDate = await this.sheets.chooseDay('Shift Date', this.state.criteria().shiftDate);
    if (shiftDate) this.setDate(shiftDate);
  }

  setDate(shiftDate: string | null): void {
    this.state.change((filter) => ({ ...filter, shiftDate }));
  }
}
