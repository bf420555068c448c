import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, type OnInit, signal } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { PlacesApi } from '@app/core/api/places-api';
import { addDate } from '@app/core/calculations';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { beginWithCapital } from '@app/core/forms/spelling';
import { getStatesCodes } from '@app/core/profile/master-data-rules';
import type { SelectOption } from '@app/core/select-option';
import { CustomCheckboxComponent } from '@app/ui/custom-checkbox/custom-checkbox.component';
import { CustomSelectComponent } from '@app/ui/custom-select/custom-select.component';
import { normalizeValue } from '@app/ui/custom-select/select-rules';
import { DateFieldComponent } from '@app/ui/date-field/date-field.component';
import { ShownDirective } from '@app/ui/field/shown.directive';
import { TextFieldComponent } from '@app/ui/text-field/text-field.component';
import { map } from 'rxjs';
import { FormSectionComponent } from '../section-parts/form-section.component';
import { CareerChoices } from './career-choices';
import { stillOffered } from './career-rules';
import { DependentChoices } from './dependent-choices';
import { ExperienceFieldComponent } from './experience-field.component';
import { GeneralInformationState } from './general-information.state';

const birthdayFault = (typed: string) =>
  `${typed} - Invalid date. Date should be "MM/dd/YYYY" format.`;

const toOptions = (names: readonly string[]): SelectOption[] =>
  names.map((name) => ({ label: name, value: name }));

/** Where and when the candidate likes to work, and what facilities ask about a person. */
@Component({
  selector: 'app-preferences-section',
  imports: [
    CustomCheckboxComponent,
    CustomSelectComponent,
    DateFieldComponent,
    ExperienceFieldComponent,
    FormField,
    FormSectionComponent,
    NgTemplateOutlet,
    ShownDirective,
    TextFieldComponent,
  ],
  templateUrl: './preferences-section.component.html',
  styleUrl: './preferences-section.component.scss',
})
export class PreferencesSectionComponent implements OnInit {
  private readonly feedback = inject(FeedbackService);
  private readonly overlays = inject(OverlayService);
  private readonly placesApi = inject(PlacesApi);
  protected readonly choices = inject(CareerChoices);
  protected readonly state = inject(GeneralInformationState);

  protected readonly form = this.state.form;
  protected readonly contact = this.form.candidateContactDetails;
  protected readonly capital = beginWithCapital;
  protected readonly today = new Date();
  protected readonly lastDay = addDate(this.today, 20, 'y');

  protected readonly compactRegions = signal<boolean | null | undefined>(false);
  private readonly locationPrefs = computed(() => this.state.lists()?.locationPrefs ?? []);
  protected readonly locationPrefsData = computed(() =>
    this.locationPrefs().filter((each) => !this.compactRegions() || each.isCompact),
  );
  private readonly hasStates = computed(() => this.stateCodes().length > 0);
  protected readonly citiesWaitFor = computed(() =>
    this.hasStates()
      ? undefined
      : { hint: 'Choose a state first', field: this.form.employmentPrefStateIds },
  );
  private readonly stateCodes = computed(() =>
    getStatesCodes(this.state.info().employmentPrefStateIds, this.locationPrefs()),
  );
  protected readonly cities = new DependentChoices<readonly string[], SelectOption>((stateCodes) =>
    this.placesApi.getCityData(stateCodes).pipe(map(toOptions)),
  );
  /** An old record holds a single city as a text. */
  private readonly chosenCities = computed(
    () => normalizeValue(this.state.info().employmentPrefCities, 'multi') as readonly string[],
  );
  protected readonly hasProcedures = computed(() => {
    const lists = this.state.lists();
    return lists?.blunSmartMatching === true && lists.procedures.length > 0;
  });

  ngOnInit(): void {
    if (!this.hasStates()) return;
    // What is chosen can be named without the others.
    this.cities.set(toOptions(this.chosenCities()));
    void this.cities.load(this.stateCodes());
  }

  /** The states of the shared licence, or all: either way they are chosen anew. */
  protected onChangeCompactRegions(): void {
    this.state.change({ employmentPrefStateIds: null, employmentPrefCities: [] });
    this.form.employmentPrefStateIds().markAsDirty();
    this.cities.set([]);
  }

  /** Cities stay as long as their state does. */
  protected async onLocationPrefChange(): Promise<void> {
    if (!this.hasStates()) {
      this.cities.set([]);
      this.state.change({ employmentPrefCities: [] });
      return;
    }
    const offered = await this.cities.load(this.stateCodes());
    if (!offered) return;
    this.state.change({ employmentPrefCities: stillOffered(this.chosenCities(), offered) });
  }

  /** A covered field would hide what is wrong with it: the day is told as it was typed, and to be typed anew. */
  protected checkBirthday(): void {
    const { errors, value } = this.contact.dob();
    const typed = value();
    const isWrong = typed && errors().some(({ kind }) => kind === 'birthday');
    // Who leaves it empty a second time means that.
    this.state.wrongBirthday.set(isWrong ? birthdayFault(typed) : undefined);
    if (!isWrong) return;
    value.set(null);
    void this.feedback.presentToast(birthdayFault(typed), { duration: 3000, color: 'danger' });
  }

  protected async showPopover(event: Event): Promise<void> {
    await this.overlays.showInfoPopover(
      event,
      'Most facilities require this information when we submit your profile to be considered for a job. We encrypt this data for your security.',
    );
  }
}
