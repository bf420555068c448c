import { computed, inject, Service, signal } from '@angular/core';
import { jobTypeIconMapper, type JobTypeOption } from '@app/core/calculations';
import { JobType } from '@app/core/options';
import { JobPreferenceService } from '@app/core/preference/job-preference.service';
import { ErrorHandleMode, errorHandler } from '@app/core/requests/http-params';
import { SessionStore } from '@app/core/session/session-store';
import { CandidateProfileService } from '@app/profile/candidate-profile.service';
import { CareerLists } from '@app/search/career-lists';
import { homeChoice, isSameSearch, type SearchPreference } from '@app/search/criteria-rules';
import { fixedLists, type JobPreferenceFilters } from '@app/search/job-filters';
import {
  catchError,
  concatMap,
  distinctUntilChanged,
  firstValueFrom,
  forkJoin,
  map,
  Observable,
  of,
  Subject,
  takeUntil,
  tap,
} from 'rxjs';
import { JobFilterCalls } from '../job-filter-calls';
import { JobSearchDoor } from '../job-search-door';

/** What is searched for: the saved preference, the job type in use, and what else could be chosen. */
@Service({ autoProvided: false })
export class SearchCriteria {
  private readonly door = inject(JobSearchDoor);
  private readonly jobs = inject(JobFilterCalls);
  private readonly preferences = inject(JobPreferenceService);
  private readonly profile = inject(CandidateProfileService);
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
  /** None while they load. */
  readonly tabs = computed<readonly JobTypeOption[] | undefined>(() => {
    // Whose own career is not offered here searches among all.
    const ofAll = this.career() === undefined ? this.master()?.sortedJobTypes : undefined;
    const offered = this.ofCareer()?.jobTypes ?? ofAll;
    return (
      offered &&
      jobTypeIconMapper(offered).map((each) => ({
        ...each,
        isActive: each.value === this.jobTypeSelected(),
      }))
    );
  });

  /** Another screen has handed the criteria over, for this once: they are never saved. */
  private isPassing = false;
  private begun: SearchPreference | undefined;
  private saved: SearchPreference = {};
  /** Of the search that these criteria were read or saved as. */
  private searchNumber?: number;
  private sending = Promise.resolve(true);
  private readonly changed = new Subject<void>();

  constructor() {
    // Before the page is drawn. Who reads the preference a moment later finds all of it under way.
    this.askForLists();
    this.preferences.getPreferences().catch(() => undefined);
  }

  /** No other screen has saved or wished for another search meanwhile. */
  isCurrent(): boolean {
    return this.searchNumber === this.preferences.searchNumber();
  }

  /**
   * The search as last known, then as the platform has it where that differs, or once what another screen has handed
   * over. Who has none yet begins with the own career, and is asked for nothing. Who changes the criteria meanwhile
   * searches by those.
   */
  read(): Observable<SearchPreference> {
    this.askForLists();
    this.searchNumber = this.preferences.searchNumber();
    const passing = this.door.takeCriteria();
    const searches = passing ? of(passing) : this.preferences.readSearch();
    return searches.pipe(
      distinctUntilChanged(isSameSearch),
      concatMap((search) => this.withOwnJobTypes(search)),
      map((search) => this.use(search, { isPassing: passing !== undefined })),
      takeUntil(this.changed),
    );
  }

  /** A search that names no type of job begins with those that the candidate does, so they have to be known. */
  private withOwnJobTypes(search: SearchPreference): Observable<SearchPreference> {
    const isKnown = !this.session.isUserLoggedIn() || this.profile.lastEmploymentTypes();
    if (isKnown || search.jobTypes?.length) return of(search);
    const own = this.profile.getEmploymentInfoDetails();
    return own.pipe(
      map(() => search),
      catchError(() => of(search)),
    );
  }

  /** What is changed from now on is saved, unless it is only passing; what can't be saved falls back to this. */
  private use(search: SearchPreference, { isPassing }: { isPassing: boolean }): SearchPreference {
    const offered = isPassing ? search : this.withOfferedJobTypes(search);
    const preference = this.withCareer(offered);
    this.begun = preference === offered ? undefined : preference;
    this.isPassing = isPassing;
    this.saved = preference;
    this.preferenceDetails.set(preference);
    void this.loadChoices();
    return preference;
  }

  /** The type of job that is looked at, if the career has it, else in the own career those that the candidate does. */
  likelyJobTypes(): readonly string[] {
    const lookedAt = this.jobTypeSelected();
    if (lookedAt && this.tabs()?.some(({ value }) => value === lookedAt)) return [lookedAt];
    return this.doneJobTypes(this.preferenceDetails());
  }

  /** Those that the candidate does, for a search in the own career. */
  doneJobTypes(search: SearchPreference): readonly string[] {
    if (this.withCareer(search).offerings?.[0]?.value !== this.ownCareer) return [];
    const types = this.profile.lastEmploymentTypes() ?? [];
    return types.filter((each) => each !== JobType.PerDiem || this.session.isPRNEnabled());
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
    const own = this.master()?.offerings.find(({ value }) => value === this.ownCareer);
    return { ...preference, offerings: [own ?? { value: this.ownCareer, label: this.ownCareer }] };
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
    const preference = { ...this.withCareer(changed), selectedAlert: undefined };
    this.preferenceDetails.set(preference);
    void this.loadChoices();
    this.changed.next();
    if (this.isPassing) return true;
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
  private withOfferedJobTypes(preference: SearchPreference): SearchPreference {
    const offered = preference.jobTypes?.filter((each) => each.value !== JobType.PerDiem);
    const isOffered = offered?.length === preference.jobTypes?.length;
    if (isOffered || this.session.isPRNEnabled()) return preference;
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
    const save = this.preferences.saveJobPreferance(request, { params, isChosen }).pipe(
      // The lists that hear of another search show these criteria already.
      tap(() => (this.searchNumber = this.preferences.searchNumber())),
    );
    try {
      await firstValueFrom(save);
    } catch {
      return false;
    }
    this.saved = preference;
    return true;
  }
}
