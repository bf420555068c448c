import { Component, computed, inject } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import type { OptionList } from '@app/core/preference/job-preference';
import { CitySearch } from '@app/search/city-search';
import { CriteriaChipsComponent } from '@app/search/criteria-chips.component';
import { jobKind } from '@app/search/criteria-rules';
import { LocationChoiceComponent } from '@app/search/location-choice.component';
import { choiceText } from '@app/ui/choice-field/choice-text';
import { ChoiceRowComponent } from '@app/ui/choice-row/choice-row.component';
import { CustomCheckboxComponent } from '@app/ui/custom-checkbox/custom-checkbox.component';
import { IconComponent } from '@app/ui/icon/icon.component';
import { ConditionalLabelChangePipe } from '@app/ui/pipes/conditional-label-change.pipe';
import { IonRange } from '@ionic/angular/ion-range';
import { CriteriaFormState } from './criteria-form.state';
import { CriteriaPickers } from './criteria-pickers';
import { OptionChipsComponent } from './option-chips.component';

const optionsTitles = {
  any: 'Contract Options',
  contract: 'Contract Options',
  locums: 'Contract Options',
  staff: 'Staff Options',
  perDiem: 'Shift Options',
} as const;

/** The criteria by which jobs are searched or announced; the page around it loads and saves them. */
@Component({
  selector: 'app-criteria-form',
  imports: [
    ChoiceRowComponent,
    ConditionalLabelChangePipe,
    CriteriaChipsComponent,
    CustomCheckboxComponent,
    IconComponent,
    IonRange,
    LocationChoiceComponent,
    OptionChipsComponent,
  ],
  providers: [CriteriaPickers],
  templateUrl: './criteria-form.component.html',
  styleUrl: './criteria-form.component.scss',
})
export class CriteriaFormComponent {
  protected readonly form = inject(CriteriaFormState);
  protected readonly pickers = inject(CriteriaPickers);
  protected readonly city = new CitySearch(
    this.form.criteria,
    computed(() => this.form.master()?.orgStates),
  );

  protected readonly careerName = computed(() => this.form.career()?.label);
  protected readonly startDate = computed(
    () => formatDate(this.form.criteria().jobStartDate, 'MMM d, y') ?? '',
  );
  protected readonly optionsTitle = computed(() => {
    const kind = jobKind(this.form.criteria());
    return kind === 'several' ? undefined : optionsTitles[kind];
  });
  protected readonly bonuses = [
    { key: 'relocation', name: 'Relocation' },
    { key: 'signOn', name: 'Sign On' },
  ] as const;

  chooseStartDate(): Promise<void> {
    return this.pickers.chooseStartDate();
  }

  protected note(options: OptionList | undefined): string {
    return choiceText(options);
  }

  protected toggleBonus(key: 'relocation' | 'signOn'): void {
    this.form.change({ [key]: !this.form.criteria()[key] });
  }

  protected setPay(value: unknown): void {
    this.form.change({ weeklyPay: value as number });
  }
}
