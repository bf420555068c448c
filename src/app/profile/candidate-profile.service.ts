import { HttpClient, HttpParams } from '@angular/common/http';
import { inject, Service, untracked } from '@angular/core';
import { WaitService } from '@app/core/feedback/wait.service';
import { GlobalService } from '@app/core/global.service';
import { OfferingType } from '@app/core/options';
import { adjustJobTypes, adjustMasterData } from '@app/core/profile/master-data-rules';
import type { ProfileMasterData } from '@app/core/profile/profile-master-data';
import { type ProfileCompletionSteps, ProfileStatus } from '@app/core/profile/profile-status';
import { apiPath, ApiPaths } from '@app/core/requests/api-paths';
import { neededRecord, recordOf, rowsOf } from '@app/core/requests/rows-of';
import { hasChoices } from '@app/core/requests/shared-replies';
import type { SelectOption } from '@app/core/select-option';
import { sessionState } from '@app/core/session/session-bound';
import type { UserInfo } from '@app/core/session/session-records';
import { SessionStore } from '@app/core/session/session-store';
import { environment } from '@app/core/settings/environment';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import {
  catchError,
  defer,
  EMPTY,
  firstValueFrom,
  map,
  type Observable,
  of,
  Subject,
  tap,
} from 'rxjs';
import type {
  ContactAddresses,
  EmploymentInfoDetails,
  ProfessionAndSpecialty,
} from './general-information-records';
import {
  type PrnDashboardSteps,
  type ProfilePercentageReply,
  type ProfileSectionDetails,
  type ProfileSectionEntry,
  profileSections,
  providerSections,
} from './profile-sections';

const mobileApi = environment.baseConst;
const backOffice = `${environment.apiVaskServiceUrl}/v1`;
const perDiem = environment.apiMobilePRNService_v1;

// What the platform said last of the person's progress.
const PROGRESS = 'profileProgress';
const PER_DIEM_STEPS = 'perDiemSteps';
const EMPLOYMENT_TYPES = 'employmentTypes';

/**
 * The candidate's profile as a whole: its progress, general information and master data. The
 * records of single sections have clients of their own beside this one. All state ends with the session.
 */
@Service()
export class CandidateProfileService {
  private readonly global = inject(GlobalService);
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly session = inject(SessionStore);
  private readonly status = inject(ProfileStatus);
  private readonly storage = inject(LocalStorageService);
  private readonly wait = inject(WaitService);

  private readonly handOver = sessionState((): ProfileSectionDetails => ({}));
  private readonly sertifiSection = sessionState(() => false);
  private readonly masterData = sessionState(
    (): Promise<ProfileMasterData | undefined> | undefined => undefined,
  );

  /** What the platform has said since the sign-in, whichever screen has asked; none before. */
  readonly employmentTypes = sessionState((): readonly string[] | undefined => undefined);
  readonly perDiemSteps = sessionState((): PrnDashboardSteps | null | undefined => undefined);
  /** Something was saved that can change how complete the profile is. */
  readonly percentageChange = new Subject<void>();
  /** The completion flags have just been brought up to date. The screens of today follow the flags themselves. */
  readonly profileListChange = new Subject<void>();

  constructor() {
    // After a restart nothing needs to make way for what was known before.
    const known = this.storage.getRecord<ProfilePercentageReply>(PROGRESS);
    if (known) this.applyPercentage(known);
  }

  get profileStatus(): Partial<ProfileCompletionSteps> {
    return this.status.profileStatus;
  }

  /** E-signature documents belong to "Complete & Sign". */
  get displaySertifiDocumentsSection(): boolean {
    return this.sertifiSection();
  }

  isPhysicianOfferingProfile(): boolean {
    const user = this.storage.followRecord<UserInfo>(StorageKeys.USER_INFO);
    return user?.offeringId === OfferingType.OFFERING_PHYSICIAN;
  }

  /** The sections that exist for this candidate's career; `judgeSections` says which of them are shown. */
  getProfileSectionsList(): readonly ProfileSectionEntry[] {
    if (!this.isPhysicianOfferingProfile()) return profileSections;
    return profileSections.filter((each) => providerSections.includes(each.key));
  }

  /** Hands a record from a section's list to its form. */
  setProfileSectionDetails<Key extends keyof ProfileSectionDetails>(
    section: Key,
    record: ProfileSectionDetails[Key],
  ): void {
    this.handOver.update((slots) => ({ ...slots, [section]: record }));
  }

  getProfileSectionDetails<Key extends keyof ProfileSectionDetails>(
    section: Key,
  ): NonNullable<ProfileSectionDetails[Key]> | null {
    return this.handOver()[section] ?? null;
  }

  getProfilePercentage(): Observable<ProfilePercentageReply> {
    const address = this.paths.candidateOf(backOffice, 'dashboard', 'calculatepercentage');
    return this.http.get<ProfilePercentageReply>(address).pipe(map(neededRecord));
  }

  /** Brings the shared flags up to date; flags that the reply lacks stay. */
  applyPercentage(reply: ProfilePercentageReply): void {
    this.storage.setRecord(PROGRESS, reply);
    this.global.profilePercent = reply.profilePercentage ?? undefined;
    this.sertifiSection.set(reply.displaySertifiDocumentsSection);
    this.status.profileStatus = { ...this.profileStatus, ...reply.profileCompletionSteps };
  }

  /** What was just sent is shown as sent, also when the percentage can't be asked for. */
  markCompleted(step: 'disclaimer'): void {
    this.status.markCompleted(step);
  }

  sendProfileCompletionNotification(): Observable<unknown> {
    const address = this.paths.candidate(backOffice, 'notifications', 'profile', 'completed');
    return this.http.post(address, null, { responseType: 'text' });
  }

  /** Nothing for a visitor; null for who has taken none yet. */
  getDashboardStep(): Observable<PrnDashboardSteps | null> {
    if (!this.session.isUserLoggedIn()) return EMPTY;
    return this.http
      .get<PrnDashboardSteps | null>(this.paths.candidateOf(perDiem, 'dashboard', 'steps'))
      .pipe(
        map((steps) => steps && neededRecord(steps)),
        tap((steps) => {
          this.storage.setRecord(PER_DIEM_STEPS, steps);
          this.perDiemSteps.set(steps);
        }),
      );
  }

  lastDashboardStep(): PrnDashboardSteps | undefined {
    return this.storage.getRecord(PER_DIEM_STEPS);
  }

  lastEmploymentTypes(): readonly string[] | undefined {
    return this.storage.getRecord(EMPLOYMENT_TYPES);
  }

  getEmploymentInfoDetails(): Observable<EmploymentInfoDetails> {
    return this.http
      .get<EmploymentInfoDetails | null>(this.paths.candidateOf(backOffice, 'employmentPref'))
      .pipe(
        // A newcomer has none yet.
        map((details) => (details ? neededRecord(details) : {})),
        map((details) => ({
          ...details,
          radiusDTOS: rowsOf(details.radiusDTOS),
          candidateAddressDTOS: rowsOf(details.candidateAddressDTOS),
        })),
        map((details) =>
          details.jobTypes
            ? {
                ...details,
                jobTypes: adjustJobTypes(rowsOf(details.jobTypes), this.session.isPRNEnabled()),
              }
            : details,
        ),
        tap(({ employmentTypeIds }) => {
          this.storage.setRecord(EMPLOYMENT_TYPES, employmentTypeIds ?? []);
          this.employmentTypes.set(employmentTypeIds ?? []);
        }),
      );
  }

  /** Refused with "user.duplicate.error" when the e-mail address belongs to somebody else. */
  saveEmploymentInfoDetails(
    details: EmploymentInfoDetails,
    params?: HttpParams,
  ): Observable<unknown> {
    const address = this.paths.candidateOf(backOffice, 'employmentPref');
    return (
      this.http
        .put(address, details, { params, responseType: 'text' })
        // Another career has lists of its own.
        .pipe(tap(() => this.masterData.set(undefined)))
    );
  }

  getContactDetails(): Observable<ContactAddresses> {
    return this.http.get<ContactAddresses>(this.paths.candidateOf(backOffice, 'contactDetails'));
  }

  /** True when nobody else signs in with this name. */
  validateEmail(userName: string): Observable<boolean> {
    const { organizationId, agencyId } = this.paths;
    const agency = apiPath(backOffice, 'unsecured', 'organizations', organizationId, 'signUp');
    return this.http.get<boolean>(
      apiPath(agency, 'agencyId', agencyId, 'validate', 'username', userName),
    );
  }

  getEquipmentList(
    professionIds: readonly number[],
  ): Observable<{ readonly equipments?: readonly SelectOption[] }> {
    const address = apiPath(mobileApi, 'mobile', 'master', 'candidate', 'professions');
    return this.http
      .post<{ equipments?: SelectOption[] | null } | null>(address, professionIds)
      .pipe(map(recordOf));
  }

  /** The preference as saved; none when nothing was. */
  updateCandidateDetails(career: ProfessionAndSpecialty): Observable<EmploymentInfoDetails | null> {
    const address = this.paths.candidateOf(perDiem, 'professionAndSpecialty');
    return this.http.patch<EmploymentInfoDetails | null>(address, career);
  }

  /** True once per diem is among the candidate's job types. */
  updatePrnJobType(): Observable<boolean | null> {
    const address = this.paths.candidateOf(perDiem, 'job', 'type', 'preferences');
    return this.http.post<boolean | null>(address, {});
  }

  /** True when the candidate's profile holds the profession. */
  getApplyStatus(professionId: number | undefined): Observable<boolean> {
    return this.http.post<boolean>(
      this.paths.candidate(mobileApi, 'jobs', 'apply', 'checkJobMatchesWithCandidateProfessions'),
      { professionIds: [professionId] },
    );
  }

  /** Fetched anew with every call; `getDropdownData` keeps its copy. */
  getCandidateDropdownDetails(employmentHistory = false): Observable<ProfileMasterData> {
    const { organizationId, agencyId, candidateId } = this.paths;
    const address = apiPath(
      `${environment.apiVaskServiceUrl}/v2/unsecured/masterdata`,
      ...['org', organizationId, 'agency', agencyId, 'candidate'],
    );
    const params = { ...(candidateId === undefined ? {} : { candidateId }), employmentHistory };
    return this.http
      .get<ProfileMasterData | null>(address, { params })
      .pipe(map((data) => adjustMasterData(data, this.session.isPRNEnabled())));
  }

  /**
   * The master data, fetched once a session under the loader, whatever the flag of later calls. None when
   * that fails; the next call tries again.
   */
  getDropdownData(employmentHistory = false): Promise<ProfileMasterData | undefined> {
    const known = untracked(this.masterData);
    if (known) return known;
    const request = firstValueFrom(
      this.wait
        .wrap(defer(() => this.getCandidateDropdownDetails(employmentHistory)))
        .pipe(catchError(() => of(undefined))),
    );
    this.masterData.set(request);
    void request.then((data) => {
      const isKept = hasChoices(data) || untracked(this.masterData) !== request;
      if (!isKept) this.masterData.set(undefined);
    });
    return request;
  }
}
