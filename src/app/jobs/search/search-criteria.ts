import { Service, computed, inject, signal } from '@angular/core';
import { errorHandler } from '@app/core/base-page';
import { type JobTypeOption, jobTypeIconMapper } from '@app/core/calculations';
import { ErrorHandleMode } from '@app/core/requests/http-params';
import { JobPreferenceService } from '@app/core/preference/job-preference.service';
import {
  ContractLengthOptions,
  HospitalSizeOptions,
  JobType,
  ScheduledHoursOptions,
} from '@app/core/options';
import { SessionStore } from '@app/core/session/session-store';
import { firstValueFrom } from 'rxjs';
import type { JobPreferenceFilters, OfferingFilters } from '../job-filters';
import { JobService } from '../job.service';
import { type SearchPreference, chipsOf } from '../list/criteria-rules';

const fixedLists = {
  scheduledHours: ScheduledHoursOptions,
  contractLength: ContractLengthOptions,
  hospitalSize: HospitalSizeOptions,
};

/** What is searched for: the saved preference, the job type in use, and what else could be chosen. */
@Service({ autoProvided: false })
export class SearchCriteria {
  private readonly jobs = inject(JobService);
  private readonly preferences = inject(JobPreferenceService);
  private readonly session = inject(SessionStore);

  readonly preferenceDetails = signal<SearchPreference>({});
  readonly jobTypeSelected = signal<JobType | undefined>(undefined);
  /** A change is on its way: what the list shows is out of date. */
  readonly isSaving = computed(() => this.changes() > 0);
  private readonly changes = signal(0);
  readonly chips = computed(() => chipsOf(this.preferenceDetails()));

  private readonly master = signal<JobPreferenceFilters | undefined>(undefined);
  private readonly ofCareer = signal<OfferingFilters | undefined>(undefined);
  /** Every list to choose from, as far as the career has it. */
  readonly jobPreferenceData = computed(() => ({
    ...this.master(),
    ...fixedLists,
    ...this.ofCareer(),
  }));
  readonly tabs = computed<readonly JobTypeOption[]>(() =>
    jobTypeIconMapper(this.ofCareer()?.jobTypes ?? []).map((each) => ({
      ...each,
      isActive: each.value === this.jobTypeSelected(),
    })),
  );

  private saved: SearchPreference = {};
  private sending = Promise.resolve(true);

  /** The saved preference. Who has none yet gets that of the own career. */
  async read(): Promise<SearchPreference> {
    const stored = this.withOfferedJobTypes(await this.preferences.globelPreferencesImpl());
    const preference = stored.offerings?.length ? stored : await this.withCareer(stored);
    this.saved = preference;
    this.preferenceDetails.set(preference);
    void this.loadChoices();
    return preference;
  }

  /**
   * Saves changed criteria, one change after the other. False when that failed, which has been shown: the
   * criteria are then again those that were saved last.
   */
  async save(preference: SearchPreference): Promise<boolean> {
    this.preferenceDetails.set(preference);
    this.changes.update((number) => number + 1);
    const params = errorHandler(ErrorHandleMode.ALERT);
    this.sending = this.sending.then(() => this.send(preference, params));
    const isSaved = await this.sending;
    this.changes.update((number) => number - 1);
    if (!isSaved) {
      if (!this.isSaving()) this.preferenceDetails.set(this.saved);
      return false;
    }
    void this.loadChoices();
    const { professions = [], specialties = [], orgStates = [], offerings } = preference;
    const offeringId = offerings?.[0]?.value ?? null;
    this.preferences.setHomePreferences({ professions, specialties, orgStates, offeringId });
    return true;
  }

  /** What can be chosen within the career; the lists stay as they were when they can't be fetched. */
  async loadChoices(): Promise<void> {
    const career = this.preferenceDetails().offerings?.[0]?.value;
    const master = firstValueFrom(this.jobs.getJobPreferenceFilters());
    if (career !== undefined) {
      const choices = await firstValueFrom(this.jobs.onSelectOffer([career])).catch(
        () => undefined,
      );
      if (choices && career === this.preferenceDetails().offerings?.[0]?.value) {
        this.ofCareer.set(choices);
      }
    }
    this.master.set(await master.catch(() => this.master()));
  }

  private async withCareer(preference: SearchPreference): Promise<SearchPreference> {
    const { offerings } = await firstValueFrom(this.jobs.getJobPreferenceFilters());
    const own = this.session.getUserInfo().offeringId || 'NURSING';
    const career = offerings.find((each) => each.value === own);
    if (!career) return preference;
    const { jobTypes } = await firstValueFrom(this.jobs.onSelectOffer([career.value]));
    const completed = {
      ...preference,
      offerings: [{ ...career, isChecked: true }],
      jobTypes: jobTypes.length === 1 ? jobTypes : [],
    };
    // Visitors' jobs are found by what is saved: unsaved, the list would hold those of every career.
    if (!(await this.send(completed))) throw new Error('The career could not be saved.');
    return completed;
  }

  /** An agency can give up its per-diem work while somebody still looks for it. */
  private withOfferedJobTypes(preference: SearchPreference): SearchPreference {
    const { jobTypes } = preference;
    const isGone = jobTypes?.some((each) => each.value === JobType.PerDiem);
    if (!isGone || this.session.isPRNEnabled()) return preference;
    const offered = jobTypes?.filter((each) => each.value !== JobType.PerDiem);
    const changed = { ...preference, jobTypes: offered };
    void this.send(changed);
    return changed;
  }

  private async send(preference: SearchPreference, params = errorHandler(ErrorHandleMode.SKIP)) {
    const request = await this.preferences.createSaveRequest(preference);
    this.preferences.resetJobPayPackage();
    try {
      await firstValueFrom(this.preferences.saveJobPreferance(request, { params }), {
        defaultValue: null,
      });
    } catch {
      return false;
    }
    this.saved = preference;
    return true;
  }
}
