import { computed, DestroyRef, inject, Service, signal } from '@angular/core';
import { PayPackageApi } from '@app/core/api/pay-package-api';
import { amountOf } from '@app/core/money';
import type { CustomPayPackageDTO } from '@app/core/preference/job-preference';
import { ErrorHandleMode, errorHandler } from '@app/core/requests/http-params';
import { SessionStore } from '@app/core/session/session-store';
import { MobilePermission } from '@app/core/settings/mobile-permission';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { forkJoin, map, type Observable, of, type Subscription, switchMap } from 'rxjs';
import { JobCalls } from '../../job-calls';
import type { JobDetailsRecord } from '../../job-details-record';
import type { JobPayDetails, JobPayDetailsMaster } from '../../job-pay-package';
import { figuresOf } from '../deal-sheet';
import type {
  PackageFields,
  PackageLocks,
  PackageOffer,
} from '../package-fields/package-fields.component';
import {
  allTaxed,
  type HelpTexts,
  helpTexts,
  isSame,
  notAllTaxed,
  offeredHousing,
  type PackageChoice,
  toPayPackage,
  whatIsMissing,
} from '../package-rules';
import { hasWishes, type PackageSources, startingPackage } from '../starting-package';
import { breakdown } from '../weekly-pay';

export interface PackageEntry {
  readonly job: JobDetailsRecord;
  /** The candidate's deal sheet for this job, when there is one. */
  readonly dealsheetId?: number | null | undefined;
  readonly isTaxedWanted?: boolean | undefined;
}

/** The figures of one package. */
interface Reckoned {
  readonly payPackage: CustomPayPackageDTO;
  readonly figures: JobPayDetails;
}

type OwnPackage = Pick<PackageSources, 'settings' | 'payDetails'>;

const params = errorHandler(ErrorHandleMode.ALERT);

/** Gives the breakdown the rows that nearly every job has, before its own figures arrive. */
const expected: JobPayDetails = {
  ...{ regularPayRate: 1, scheduledHrs_1: 1, hourlyMIE_1: 1 },
  ...{ mealAmount: 1, weeklyPreTaxRevenue_1: 1 },
};

/** One job's pay package: what may be chosen of it, what is chosen, and the figures that belong to that. */
@Service({ autoProvided: false })
export class PayDetailsState {
  private readonly jobs = inject(JobCalls);
  private readonly payPackages = inject(PayPackageApi);
  private readonly permissions = inject(PermissionsService);
  private readonly session = inject(SessionStore);

  readonly isSignedIn = this.session.isUserLoggedIn();
  readonly canCustomize =
    this.isSignedIn &&
    this.permissions.hasPermission(MobilePermission.ENABLE_CUSTOMIZE_PAY_PACKAGES);
  /** Candidates without the permission only look at the package. Visitors may try everything. */
  readonly isLocked = this.isSignedIn && !this.canCustomize;

  readonly master = signal<JobPayDetailsMaster>({});
  /** None until it is loaded. */
  readonly choice = signal<PackageChoice | undefined>(undefined);
  /** Why the package didn't load. */
  readonly failure = signal<unknown>(undefined);
  readonly hasFailed = computed(() => this.failure() !== undefined);
  /** The candidate's standing package is settled: its benefits can only be looked at. */
  private readonly isFinal = signal(false);
  private readonly help = signal<HelpTexts>({});
  private readonly entry = signal<PackageEntry | undefined>(undefined);
  private readonly usual = signal<PackageChoice | undefined>(undefined);
  private readonly latest = signal<Reckoned | undefined>(undefined);
  private readonly isTyping = signal(false);
  /** What the screen began with or has saved: leaving loses nothing of it. */
  private readonly recorded = signal<CustomPayPackageDTO | undefined>(undefined);
  private readonly refused = signal<CustomPayPackageDTO | undefined>(undefined);

  readonly offer = computed<PackageOffer>(() => {
    const { benefits, dealSheetPayPackageDetailsDTO, dealSheetTravelAllowanceDTO } = this.master();
    return {
      housingTypes: offeredHousing(this.master(), this.canCustomize),
      benefits,
      proposedBenefitIds: dealSheetPayPackageDetailsDTO?.mobileBenefitIds,
      bounds: dealSheetTravelAllowanceDTO ?? {},
      help: this.help(),
    };
  });
  readonly locks = computed<PackageLocks>(() => {
    const isSettled = this.isLocked || this.choice()?.isAllTaxed === true;
    return {
      housing: isSettled,
      benefitIds: this.isLocked || this.isFinal(),
      travelAmount: isSettled || !this.master().dealSheetTravelAllowanceDTO?.id,
    };
  });
  /** The chosen package as the platform takes it. */
  readonly payPackage = computed(() => {
    const choice = this.choice();
    return choice && toPayPackage(choice, this.master());
  });
  readonly missing = computed(() => {
    const choice = this.choice();
    return choice && !this.isTyping() ? whatIsMissing(choice, this.master()) : undefined;
  });
  /** Only those that belong to what is chosen. */
  readonly figures = computed(() => {
    const latest = this.latest();
    return latest && isSame(latest.payPackage, this.payPackage()) ? latest.figures : undefined;
  });
  readonly isChanged = computed(
    () => this.recorded() !== undefined && !isSame(this.recorded(), this.payPackage()),
  );
  readonly isRefused = computed(() => isSame(this.refused(), this.payPackage()));
  /** The rows of the breakdown; while `figures` are missing, their amounts are those of another choice. */
  readonly lines = computed(() => {
    const choice = this.choice();
    return choice ? breakdown(this.latest()?.figures ?? expected, choice, this.master()) : [];
  });

  private loading?: Subscription | undefined;
  private reckoning?: Subscription | undefined;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stop());
  }

  load(entry: PackageEntry): void {
    this.stop();
    this.entry.set(entry);
    this.failure.set(undefined);
    const master = this.jobs
      .getPayDetailsMasterByJobId(entry.job.jobId, params)
      .pipe(map((reply) => reply ?? {}));
    this.loading = forkJoin({ master, own: this.ownPackage(entry) }).subscribe({
      next: ({ master, own }) => this.begin(master, own),
      error: (error: unknown) => {
        this.failure.set(error);
        // What stood there before goes on.
        this.reCalculatePayPackage();
      },
    });
  }

  reload(): void {
    const entry = this.entry();
    if (entry) this.load(entry);
  }

  /** Another choice; its figures are asked for at once. */
  choose(change: Partial<PackageFields>): void {
    this.edit(change);
    this.isTyping.set(false);
    this.reCalculatePayPackage();
  }

  /** A choice that is still being typed. */
  edit({ travelAmount, ...change }: Partial<PackageFields>): void {
    this.isTyping.set(true);
    const amount =
      travelAmount === undefined ? {} : { travelAmount: amountOf(travelAmount) ?? null };
    this.choice.update((choice) => choice && { ...choice, ...change, ...amount });
  }

  setAllTaxed(isOn: boolean): void {
    const [choice, usual] = [this.choice(), this.usual()];
    if (choice && usual) this.choose(isOn ? allTaxed(choice) : notAllTaxed(choice, usual));
    // Wished for while the package is still loading.
    else this.entry.update((entry) => entry && { ...entry, isTaxedWanted: isOn });
  }

  /** As if the screen had been opened for it: to look at that package changes nothing. */
  startAllTaxed(): void {
    this.setAllTaxed(true);
    this.markAsSaved();
  }

  markAsSaved(): void {
    this.recorded.set(this.payPackage());
  }

  reCalculatePayPackage(): void {
    this.reckoning?.unsubscribe();
    const [entry, payPackage] = [this.entry(), this.payPackage()];
    if (!entry || !payPackage || this.figures() || this.missing()) return;
    this.refused.set(undefined);
    const request = this.jobs.recalculatePayDetails(entry.job.jobId, payPackage, params);
    this.reckoning = request.subscribe({
      next: (reply) => this.latest.set({ payPackage, figures: figuresOf(reply, payPackage) }),
      error: () => this.refused.set(payPackage),
    });
  }

  private begin(master: JobPayDetailsMaster, own: OwnPackage): void {
    const { canCustomize } = this;
    const isTaxedWanted = this.entry()?.isTaxedWanted;
    const { choice, usual, figures } = startingPackage({
      ...{ master, canCustomize, isTaxedWanted },
      ...own,
    });
    this.master.set(master);
    this.choice.set(choice);
    this.usual.set(usual);
    // Once: from now on the switch decides.
    this.entry.update((entry) => entry && { ...entry, isTaxedWanted: false });
    this.isFinal.set(own.settings?.finalDealSheet ?? false);
    this.markAsSaved();
    const payPackage = this.payPackage();
    if (figures && payPackage) {
      this.latest.set({ payPackage, figures: figuresOf(figures, payPackage) });
    }
    this.explain(own.payDetails);
    this.reCalculatePayPackage();
  }

  /** An applied job has a package of its own; for others the candidate's standing wishes count, if any. */
  private ownPackage({ job, dealsheetId }: PackageEntry): Observable<OwnPackage> {
    const recorded = this.getPayData(job);
    if (!this.isSignedIn || job.applied || dealsheetId) return recorded;
    return this.payPackages
      .getCandidatePayPackageDetails()
      .pipe(
        switchMap((settings) =>
          hasWishes(settings)
            ? of({ settings })
            : recorded.pipe(map((own) => ({ ...own, settings }))),
        ),
      );
  }

  private getPayData({ jobId, jobType }: JobDetailsRecord): Observable<OwnPackage> {
    const request = { jobType, vmOrganizationId: null, vmJobId: null };
    const reply = this.isSignedIn
      ? this.jobs.getPaydetailsByCandidateId(jobId, request)
      : this.jobs.getPaydetailsById(jobId, request);
    return reply.pipe(map((payDetails) => ({ payDetails })));
  }

  private explain(payDetails: JobPayDetails | null | undefined): void {
    if (payDetails) {
      this.help.set(helpTexts(payDetails));
      return;
    }
    this.payPackages.getCandidatePayPackage().subscribe({
      next: (options) => this.help.set(helpTexts(options)),
      // The package can be shaped without them.
      error: () => undefined,
    });
  }

  private stop(): void {
    this.loading?.unsubscribe();
    this.reckoning?.unsubscribe();
  }
}
