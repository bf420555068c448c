import { computed, inject, linkedSignal, Service, signal } from '@angular/core';
import { isAnswered } from '@app/core/forms/form-rules';
import { findDropdownDataByIds } from '@app/core/profile/master-data-rules';
import { ResponseHandler } from '@app/core/requests/response-handler';
import type { SelectOption } from '@app/core/select-option';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { JobCalls } from '@app/jobs/job-calls';
import { JobFilterCalls } from '@app/jobs/job-filter-calls';
import { ConditionalLabelChangePipe } from '@app/ui/pipes/conditional-label-change.pipe';
import { firstValueFrom, forkJoin, map, Subject, takeUntil } from 'rxjs';
import { CandidateProfileService } from '../candidate-profile.service';
import { NO_CAREER, specialtiesOf, stillOffered, yearsOfExperience } from './career-rules';
import { DependentChoices } from './dependent-choices';
import { type GeneralInfo, NO_INFO } from './general-info';
import { GeneralInformationState } from './general-information.state';

/** The career, and the answers that only it has. */
const answersOf = (info: GeneralInfo) => ({
  offeringId: info.offeringId,
  professionIds: info.professionIds,
  specialtyIds: info.specialtyIds,
  primarySpecialtyId: info.primarySpecialtyId,
  equipmentInstrumentIds: info.equipmentInstrumentIds,
  employmentTypeIds: info.employmentTypeIds,
});

/** What can be chosen in one career, and what a choice does to the answers that hang on it. */
@Service({ autoProvided: false })
export class CareerChoices {
  private readonly jobs = inject(JobFilterCalls);
  private readonly jobCalls = inject(JobCalls);
  private readonly permissions = inject(PermissionsService);
  private readonly profile = inject(CandidateProfileService);
  private readonly responses = inject(ResponseHandler);
  private readonly state = inject(GeneralInformationState);

  private readonly knownProfessions = linkedSignal(() => this.state.lists()?.professions);
  private readonly knownSpecialties = linkedSignal(() => this.state.lists()?.specialties ?? []);
  private readonly isChanging = signal(false);
  /** Yet another career was chosen, or the page left: what is still on its way changes nothing. */
  private readonly givenUp = new Subject<void>();
  /** The career whose choices are known, as it was answered. */
  private readonly known = signal(answersOf(NO_INFO));

  /** None while those of another career are on their way. */
  readonly professions = computed(() => (this.isChanging() ? undefined : this.knownProfessions()));
  readonly jobTypes = linkedSignal(() => this.state.lists()?.jobTypes ?? []);
  readonly specialties = computed(() =>
    specialtiesOf(this.state.info().professionIds, {
      professions: this.professions() ?? [],
      specialties: this.knownSpecialties(),
    }),
  );
  readonly primarySpecialties = computed(() =>
    findDropdownDataByIds(this.specialties(), this.state.info().specialtyIds),
  );
  readonly equipments = new DependentChoices<readonly number[], SelectOption>((professionIds) =>
    this.profile.getEquipmentList(professionIds).pipe(map(({ equipments = [] }) => equipments)),
  );

  /** What hangs on the profession. */
  readonly waitsForProfession = computed(() => this.waitFor('professionIds', 'Profession'));
  readonly waitsForSpecialty = computed(
    () => this.waitsForProfession() ?? this.waitFor('specialtyIds', 'Specialty'),
  );

  /** Fetches what the loaded record's fields offer; the record itself stays as it is. */
  start(): void {
    const { professionIds } = this.state.info();
    this.known.set(answersOf(this.state.info()));
    this.isChanging.set(false);
    this.equipments.set(this.state.lists()?.equipments ?? []);
    if (professionIds?.length) void this.equipments.load(professionIds);
  }

  /** Physicians choose a specialty where others choose a profession. */
  labelOf(label: string): string {
    const { candidateOfferingId, offeringId } = this.permissions.getUserinfo() ?? {};
    return new ConditionalLabelChangePipe().transform(label, candidateOfferingId ?? offeringId);
  }

  /**
   * Another career begins anew, with professions, job types and field rules of its own. Without them nobody could
   * answer in it: then the career before stands again as it was.
   */
  async onOffringChange(): Promise<void> {
    this.givenUp.next();
    const { offeringId } = this.state.info();
    if (!offeringId) return;
    this.beginAnew();
    const request = forkJoin([
      this.jobs.onSelectOffer([offeringId]),
      this.jobCalls.getPermissionOffering(offeringId),
    ]).pipe(takeUntil(this.givenUp));
    try {
      const replies = await firstValueFrom(request, { defaultValue: undefined });
      if (!replies) return;
      const [{ professions, specialties, jobTypes }, user] = replies;
      if (professions) this.knownProfessions.set(professions);
      if (specialties?.length) this.knownSpecialties.set(specialties);
      this.jobTypes.set(jobTypes);
      this.equipments.set([]);
      this.permissions.setUserInfo(user);
      this.known.set(answersOf(this.state.info()));
    } catch (error) {
      this.state.change(this.known());
      this.responses.tellFailure(error);
    }
    this.isChanging.set(false);
  }

  /** The rules of a career that was only tried out hold for no other screen. */
  leave(): void {
    this.givenUp.next();
    this.permissions.setUserInfo();
  }

  /** What belongs to a profession that is gone goes with it. */
  async onProfessionChange(): Promise<void> {
    const { professionIds, specialtyIds } = this.state.info();
    this.state.change({ specialtyIds: stillOffered(specialtyIds, this.specialties()) });
    this.onSpecialityChange();
    if (!professionIds?.length) {
      this.equipments.set([]);
      this.state.change({ equipmentInstrumentIds: null });
      return;
    }
    const offered = await this.equipments.load(professionIds);
    if (!offered) return;
    const { equipmentInstrumentIds } = this.state.info();
    this.state.change({ equipmentInstrumentIds: stillOffered(equipmentInstrumentIds, offered) });
  }

  onSpecialityChange(): void {
    const { primarySpecialtyId, specialtyIds } = this.state.info();
    const stays = primarySpecialtyId !== null && specialtyIds?.includes(primarySpecialtyId);
    if (!stays) this.state.change({ primarySpecialtyId: null });
  }

  calculateExperience(): void {
    const { experienceStartMonth, experienceStartYear } = this.state.info();
    const years = yearsOfExperience(experienceStartMonth, experienceStartYear, new Date());
    if (years !== undefined) this.state.change({ yearOfExpPrimaryProf: years });
  }

  private waitFor(name: 'professionIds' | 'specialtyIds', label: string) {
    const field = this.state.form[name];
    if (isAnswered(field().value())) return undefined;
    return { hint: `Choose a ${this.labelOf(label).toLowerCase()} first`, field };
  }

  private beginAnew(): void {
    // A career that never came has no answers to return to.
    if (!this.isChanging()) {
      const answers = answersOf(this.state.info());
      this.known.update(({ offeringId }) => ({ ...answers, offeringId }));
    }
    this.isChanging.set(true);
    this.state.change(NO_CAREER);
  }
}
