import { Service, computed, inject, signal } from '@angular/core';
import { errorHandler } from '@app/core/base-page';
import { type JobTypeOption, jobTypeIconMapper } from '@app/core/calculations';
import { ErrorHandleMode } from '@app/core/requests/http-params';
import { getPreferanceDTO, readPreference } from '@app/core/preference/job-preference-convert';
import { JobPreferenceService } from '@app/core/preference/job-preference.service';
import { JobType } from '@app/core/options';
import { SessionStore } from '@app/core/session/session-store';
import { firstValueFrom, forkJoin } from 'rxjs';
import { CareerLists } from '@app/search/career-lists';
import { type JobPreferenceFilters, fixedLists } from '@app/search/job-filters';
import { JobSearchDoor } from '../job-search-door';
import { JobService } from '../job.service';
import { type SearchPreference, homeChoice } from '@app/search/criteria-rules';

/** What is searched for: the saved preference, the job type in use, and what else could be chosen. */
@Service({ autoProvided: false })
export class SearchCriteria {
  private readonly door = inject(JobSearchDoor);
  private readonly jobs = inject(JobService);
  private readonly preferences = inject(JobPreferenceService);
  private readonly session = inject(SessionStore);

  readonly preferenceDetails = signal<SearchPreference>({});
  readonly jobTypeSelected = signal<JobType | undefined>(undefined);
  private readonly career = computed(() => this.preferenceDetails().offerings?.[0]?.value);

  /** Something to choose from is missing. */
  readonly choicesFailed = signal(false);
  private readonly master = signal<JobPreferenceFilters | undefined>(undefined);
  private readonly careerLists = new CareerLists((career) => this.jobs.onSelectOffer([career]));
  private readonly ofCareer = computed(() => this.careerLists.of(this.career()));
  /** Every list to choose from, as far as the career has it. */
  readonly jobPreferenceData = computed(() => ({
    ...this.master(),
    ...fixedLists,
    ...this.ofCareer(),
  }));
  readonly tabs = computed<readonly JobTypeOption[]>(() => {
    // Whose own career is not offered here searches among all.
    const ofAll = this.career() === undefined ? this.master()?.sortedJobTypes : undefined;
    return jobTypeIconMapper(this.ofCareer()?.jobTypes ?? ofAll ?? []).map((each) => ({
      ...each,
      isActive: each.value === this.jobTypeSelected(),
    }));
  });

  /** Another screen has handed the criteria over, for this once: they are never saved. */
  private isPassing = false;
  private begun: SearchPreference | undefined;
  private saved: SearchPreference = {};
  /** The search that was saved last when these criteria were read or saved. */
  private known: string | null | undefined;
  private sending = Promise.resolve(true);
  /** Counts what was begun to be read or changed: only the last of it holds. */
  private turns = 0;

  constructor() {
    // Before the page is drawn. Who reads the preference a moment later finds all of it under way.
    this.askForLists();
    this.preferences.getPreferences().catch(() => undefined);
  }

  /** No other screen has saved another search meanwhile. */
  isCurrent(): boolean {
    return this.known === this.preferences.savedSearch();
  }

  /** What `read` will probably say. Unknown where another screen has handed criteria over, or some must be left out. */
  expect(): SearchPreference | undefined {
    const known = this.preferences.lastKnown();
    if (known === undefined || this.door.hasCriteria()) return undefined;
    const stored = known
      ? readPreference(known, this.preferences.jobPreferenceOffering)
      : getPreferanceDTO();
    if (this.hasLostPerDiem(stored)) return undefined;
    const expected = this.withCareer(stored);
    this.begun = undefined;
    this.use(expected);
    return expected;
  }

  /**
   * The saved preference, unless another screen has handed one over. Who has none yet begins with the own career, and
   * is asked for nothing. None for who has chosen other criteria than the expected ones meanwhile: those are searched by.
   */
  async read(): Promise<SearchPreference | undefined> {
    this.askForLists();
    const turn = ++this.turns;
    this.known = this.preferences.savedSearch();
    const passing = this.door.takeCriteria();
    const stored =
      passing ?? this.withOfferedJobTypes(await this.preferences.globelPreferencesImpl());
    if (turn !== this.turns) return undefined;
    const preference = this.withCareer(stored);
    this.begun = preference === stored ? undefined : preference;
    this.use(preference, { isPassing: passing !== undefined });
    return preference;
  }

  /** What is changed from now on is saved, unless it is only passing; what can't be saved falls back to this. */
  private use(preference: SearchPreference, { isPassing = false } = {}): void {
    this.isPassing = isPassing;
    this.saved = preference;
    this.preferenceDetails.set(preference);
    void this.loadChoices();
  }

  /** Asked for beside the preference, which mostly is of the own career. */
  private askForLists(): void {
    const lists = [this.jobs.getJobPreferenceFilters(), this.jobs.onSelectOffer([this.ownCareer])];
    forkJoin(lists).subscribe({ error: () => undefined });
  }

  private get ownCareer(): string {
    return this.session.getUserInfo().offeringId || 'NURSING';
  }

  private withCareer(preference: SearchPreference): SearchPreference {
    if (preference.offerings?.length) return preference;
    return { ...preference, offerings: [{ value: this.ownCareer, label: this.ownCareer }] };
  }

  /**
   * Saves what a new person has begun with, as soon as the lists tell its names and job types. True when they
   * tell that there are other jobs to show.
   */
  async completeCareer(): Promise<boolean> {
    const { begun } = this;
    if (!begun || !(await this.loadChoices()) || begun !== this.preferenceDetails()) return false;
    this.begun = undefined;
    const career = this.master()?.offerings.find((each) => each.value === this.career());
    const jobTypes = this.ofCareer()?.jobTypes ?? [];
    const completed = {
      ...begun,
      offerings: career ? [{ ...career, isChecked: true }] : [],
      jobTypes: jobTypes.length === 1 ? jobTypes : [],
    };
    this.preferenceDetails.set(completed);
    // Nobody waits for it: when it fails, the next visit begins alike.
    if (career && !this.isPassing) void this.send(completed, { isChosen: false });
    const [only] = completed.jobTypes;
    return !career || (only !== undefined && only.value !== this.jobTypeSelected());
  }

  /**
   * Takes changed criteria into use at once and saves them, one change after the other. False when that
   * failed, which has been shown: the criteria are then again those that were saved last.
   */
  async save(changed: SearchPreference): Promise<boolean> {
    // With other criteria it isn't the search of a saved alert any more.
    const preference = { ...changed, selectedAlert: undefined };
    this.preferenceDetails.set(preference);
    void this.loadChoices();
    if (this.isPassing) return true;
    this.turns++;
    const params = errorHandler(ErrorHandleMode.ALERT);
    this.sending = this.sending.then(() => this.send(preference, { params }));
    if (!(await this.sending)) {
      // A later change holds this one too, and may still be saved.
      if (preference !== this.preferenceDetails()) return true;
      this.preferenceDetails.set(this.saved);
      return false;
    }
    this.preferences.setHomePreferences(homeChoice(preference));
    return true;
  }

  /** Fetches what can be chosen, unless it is known. False: it isn't, and can't be fetched now. */
  async loadChoices(): Promise<boolean> {
    this.choicesFailed.set(false);
    const loaded = await Promise.all([this.loadMaster(), this.careerLists.load(this.career())]);
    const isComplete = loaded.every(Boolean);
    this.choicesFailed.set(!isComplete);
    return isComplete;
  }

  /** What failed to load; the career that a new person has begun with gets its name by it. */
  async loadAgain(): Promise<boolean> {
    const isComplete = await this.loadChoices();
    if (isComplete) await this.completeCareer();
    return isComplete;
  }

  /** Lets a person wait for choices that are still missing. False: they can't be fetched, which is shown. */
  async provideChoices(): Promise<boolean> {
    const isKnown = this.master() !== undefined && this.ofCareer() !== undefined;
    return isKnown || this.careerLists.waitFor(() => this.loadAgain());
  }

  private async loadMaster(): Promise<boolean> {
    const master = await firstValueFrom(this.jobs.getJobPreferenceFilters()).catch(() => undefined);
    if (master) this.master.set(master);
    return master !== undefined;
  }

  /** An agency can give up its per-diem work while somebody still looks for it. */
  private hasLostPerDiem({ jobTypes }: SearchPreference): boolean {
    const isWanted = jobTypes?.some((each) => each.value === JobType.PerDiem) ?? false;
    return isWanted && !this.session.isPRNEnabled();
  }

  private withOfferedJobTypes(preference: SearchPreference): SearchPreference {
    const { jobTypes } = preference;
    if (!this.hasLostPerDiem(preference)) return preference;
    const offered = jobTypes?.filter((each) => each.value !== JobType.PerDiem);
    const changed = { ...preference, jobTypes: offered };
    void this.send(changed);
    return changed;
  }

  private async send(
    preference: SearchPreference,
    { params = errorHandler(ErrorHandleMode.SKIP), isChosen = true } = {},
  ): Promise<boolean> {
    const request = await this.preferences.createSaveRequest(preference);
    this.preferences.resetJobPayPackage();
    const options = { params, isSearched: true, isChosen };
    try {
      await firstValueFrom(this.preferences.saveJobPreferance(request, options));
    } catch {
      return false;
    }
    this.saved = preference;
    this.known = request.searchRequest;
    return true;
  }
}
