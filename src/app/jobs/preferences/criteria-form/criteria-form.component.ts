import { Component, computed, inject, viewChild } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import { OverlayService } from '@app/core/feedback/overlay.service';
import type { OptionList } from '@app/core/preference/job-preference';
import type { CityZipOption } from '@app/core/select-option';
import { ChoiceRowComponent } from '@app/ui/choice-row/choice-row.component';
import { CustomCheckboxComponent } from '@app/ui/custom-checkbox/custom-checkbox.component';
import { CustomSelectComponent } from '@app/ui/custom-select/custom-select.component';
import { IconComponent } from '@app/ui/icon/icon.component';
import { ConditionalLabelChangePipe } from '@app/ui/pipes/conditional-label-change.pipe';
import { IonRange } from '@ionic/angular/ion-range';
import { CitySearch } from '../../list/city-search';
import { CriteriaChipsComponent } from '../../list/criteria-chips.component';
import { jobKind } from '../../list/criteria-rules';
import { noteOf, withCity } from '../form-rules';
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
    CustomSelectComponent,
    IconComponent,
    IonRange,
    OptionChipsComponent,
  ],
  providers: [CriteriaPickers],
  templateUrl: './criteria-form.component.html',
  styleUrl: './criteria-form.component.scss',
})
export class CriteriaFormComponent {
  private readonly overlays = inject(OverlayService);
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
  private readonly citySelect = viewChild.required(CustomSelectComponent);

  chooseStartDate(): Promise<void> {
    return this.pickers.chooseStartDate();
  }

  protected note(options: OptionList | undefined): string {
    return noteOf(options);
  }

  protected chooseCity(): void {
    this.city.begin();
    void this.citySelect().openModal();
  }

  protected setCity(city: unknown): void {
    this.form.record.update((record) => record && withCity(record, city as CityZipOption | null));
  }

  protected toggleBonus(key: 'relocation' | 'signOn'): void {
    this.form.change({ [key]: !this.form.criteria()[key] });
  }

  protected setPay(value: unknown): void {
    this.form.change({ weeklyPay: value as number });
  }

  protected setMiles(field: HTMLInputElement): void {
    const radius = Number(field.value.replace(/\D/g, '')) || null;
    field.value = String(radius ?? '');
    this.form.change({ radius, radiusPref: null });
  }

  protected async explainPlace(event: Event): Promise<void> {
    await this.overlays.showInfoPopover(
      event,
      'To search by city or distance, please select only one state.',
    );
  }
}
