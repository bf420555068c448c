import { Component, computed, inject, Injector, signal } from '@angular/core';
import { Router } from '@angular/router';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { preload } from '@app/core/idle';
import { JobType } from '@app/core/options';
import type { HomePreference } from '@app/core/preference/job-preference';
import { JobPreferenceService } from '@app/core/preference/job-preference.service';
import { SessionStore } from '@app/core/session/session-store';
import { environment } from '@app/core/settings/environment';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { ChoiceFieldComponent } from '@app/ui/choice-field/choice-field.component';
import { choiceText } from '@app/ui/choice-field/choice-text';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { HeaderComponent } from '@app/ui/header/header.component';
import { LegalLinksComponent } from '@app/ui/legal-links/legal-links.component';
import { ConditionalLabelChangePipe } from '@app/ui/pipes/conditional-label-change.pipe';
import { IonContent } from '@ionic/angular/ion-content';
import type { QuickSearch } from './quick-search';
import { missingChoice, type QuickSearchField } from './quick-search-rules';

// This page is the first thing that a visitor sees: what only a tap needs comes after it.
const loadSearch = () => import('./quick-search');

const NOTHING: HomePreference = { jobType: null };

const labels = new ConditionalLabelChangePipe();

/** The fields from the top down; each opens when the one that it depends on is chosen. */
function fieldsOf(choice: HomePreference) {
  const { offeringId, offeringLabel = '', professions, specialties, orgStates } = choice;
  const inWords = (text: string) => labels.transform(text, String(offeringId ?? ''));
  const field = (key: QuickSearchField, name: string, text: string, first?: string | false) => {
    const waitsFor = first ? { hint: inWords(`Choose a ${first} first`) } : undefined;
    return { key, label: inWords(name), text, waitsFor };
  };
  return [
    field('offerings', 'Career Field', offeringLabel),
    field('professions', 'Profession', choiceText(professions), !offeringId && 'career field'),
    field(
      'specialties',
      'Specialty',
      choiceText(specialties),
      !professions?.length && 'profession',
    ),
    field('orgStates', 'State', choiceText(orgStates), !offeringId && 'career field'),
  ];
}

/** Where visitors arrive: a search in three taps, and the ways to an account. */
@Component({
  selector: 'app-home',
  imports: [
    ChoiceFieldComponent,
    CustomButtonsComponent,
    HeaderComponent,
    IonContent,
    LegalLinksComponent,
  ],
  templateUrl: './home.page.html',
  styleUrl: './home.page.scss',
})
export class HomePage {
  private readonly feedback = inject(FeedbackService);
  private readonly injector = inject(Injector);
  private readonly preferences = inject(JobPreferenceService);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);

  protected readonly agency = environment.agencyConfig;
  private readonly choice = signal(NOTHING);
  protected readonly fields = computed(() => fieldsOf(this.choice()));
  protected readonly missing = computed(() =>
    missingChoice(this.choice(), this.session.isPRNEnabled()),
  );

  constructor() {
    preload(loadSearch);
  }

  ionViewWillEnter(): void {
    const choice = this.storage.getRecord<HomePreference>(StorageKeys.HOME_PREFERENCE) ?? NOTHING;
    this.choice.set(choice);
    // Records of earlier versions hold the career's code alone.
    if (choice.offeringId && !choice.offeringLabel) {
      void this.improve(choice, (search) => search.nameCareer(choice));
    }
  }

  protected async jobPreference(field: QuickSearchField, label: string): Promise<void> {
    const changed = await (await this.search())?.choose(this.choice(), field, label);
    if (!changed) return;
    this.choice.set(changed);
    if (field !== 'orgStates' && changed.orgStates?.length) {
      void this.improve(changed, (search) => search.keepStatesWithJobs(changed));
    }
  }

  protected async onSave(): Promise<void> {
    const choice = this.choice();
    this.preferences.setHomePreferences(choice);
    const searched = await (await this.search())?.save(choice);
    if (!searched) return;
    this.preferences.setHomePreferences(searched);
    const isPerDiem = searched.jobType === JobType.PerDiem;
    await this.router.navigate(['/job'], {
      queryParams: { refer: 'home', ...(isPerDiem && { fromPerDiem: true }) },
    });
  }

  protected openLogin(): void {
    void this.router.navigate(['/login'], { queryParams: { goto: 'home' } });
  }

  protected openRegistration(): void {
    void this.router.navigate(['/register'], { queryParams: { refer: 'home' } });
  }

  /** Nobody waits for it: the choice stays as it is when that fails, or has changed meanwhile. */
  private async improve(
    choice: HomePreference,
    work: (search: QuickSearch) => Promise<HomePreference>,
  ): Promise<void> {
    const improved = await loadSearch()
      .then(({ QuickSearch }) => work(this.injector.get(QuickSearch)))
      .catch(() => choice);
    if (this.choice() === choice) this.choice.set(improved);
  }

  private async search(): Promise<QuickSearch | undefined> {
    try {
      const { QuickSearch } = await loadSearch();
      return this.injector.get(QuickSearch);
    } catch {
      await this.feedback.presentErrorToast({});
      return undefined;
    }
  }
}
