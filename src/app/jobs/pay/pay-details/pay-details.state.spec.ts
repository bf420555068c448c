import { TestBed } from '@angular/core/testing';
import { PayPackageApi } from '@app/core/api/pay-package-api';
import type { CustomPayPackageDTO } from '@app/core/preference/job-preference';
import { SessionStore } from '@app/core/session/session-store';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { defer, type Observable, of, Subject, throwError } from 'rxjs';
import { JobCalls } from '../../job-calls';
import type { JobPayDetails, JobPayDetailsMaster } from '../../job-pay-package';
import { type PackageEntry, PayDetailsState } from './pay-details.state';

const master: JobPayDetailsMaster = {
  housingTypes: [
    { value: 'STIPEND', label: 'Stipend' },
    { value: 'HOTEL', label: 'Hotel' },
  ],
  dealSheetPayPackageDetailsDTO: { dealSheetHousingTypeId: 'STIPEND' },
};
const wishes = { dealSheetHousingTypeId: 'HOTEL', travelAmount: 0, benefitIds: [] };
const job = { jobId: 7, jobType: 'Travel' };

describe('a job’s pay details', () => {
  let asked: string[];
  /** The replies to recalculations, given by each test in its own order. */
  let replies: { payPackage: CustomPayPackageDTO; reply: Subject<JobPayDetails> }[];
  let state: PayDetailsState;

  function open(
    entry: Partial<PackageEntry>,
    given: { signedIn?: boolean; settings?: object | null; master?: Observable<unknown> } = {},
  ): void {
    [asked, replies] = [[], []];
    const answer = (name: string, reply: unknown) => () =>
      defer(() => {
        asked.push(name);
        return of(reply);
      });
    const jobs = {
      getPayDetailsMasterByJobId: () => given.master ?? of(master),
      getPaydetailsByCandidateId: answer('own', { regularPayRate: 40 }),
      getPaydetailsById: answer('job', { regularPayRate: 40 }),
      recalculatePayDetails: (_: number, payPackage: CustomPayPackageDTO) => {
        asked.push(`${payPackage.dealSheetHousingTypeId} ${payPackage.totalAmount}`);
        const reply = new Subject<JobPayDetails>();
        replies.push({ payPackage, reply });
        return reply;
      },
    };
    const payPackages = {
      getCandidatePayPackage: () => of({}),
      getCandidatePayPackageDetails: answer('settings', given.settings ?? null),
    };
    TestBed.configureTestingModule({
      providers: [
        PayDetailsState,
        { provide: JobCalls, useValue: jobs },
        { provide: PayPackageApi, useValue: payPackages },
        { provide: PermissionsService, useValue: { hasPermission: () => true } },
        { provide: SessionStore, useValue: { isUserLoggedIn: () => given.signedIn ?? true } },
      ],
    });
    state = TestBed.inject(PayDetailsState);
    state.load({ job, ...entry });
  }

  it.each([
    ['a visitor', {}, { signedIn: false }, ['job']],
    ['an applied job', { job: { ...job, applied: true } }, { settings: wishes }, ['own']],
    ['a job with a deal sheet', { dealsheetId: 3 }, { settings: wishes }, ['own']],
    ['a candidate without wishes', {}, {}, ['settings', 'own']],
    ['a candidate’s wishes', {}, { settings: wishes }, ['settings', 'HOTEL 0']],
    ['an all-taxed start', { isTaxedWanted: true }, {}, ['settings', 'own', 'NONE 0']],
  ])('asks for %s only what it needs', (_, entry, given, calls) => {
    open(entry, given);
    expect(asked).toEqual(calls);
  });

  it('shows no figures but those of the choice, in whatever order they come', () => {
    open({});
    expect(state.figures()?.regularPayRate).toBe(40);
    state.choose({ housing: 'HOTEL' });
    expect(state.figures()).toBeUndefined();
    state.choose({ travelAmount: 200 });
    replies[1]?.reply.next({ regularPayRate: 30 });
    replies[0]?.reply.next({ regularPayRate: 35 });
    expect(state.figures()?.regularPayRate).toBe(30);
    state.edit({ travelAmount: 2 });
    expect(state.figures()).toBeUndefined();
    state.choose({ travelAmount: 200 });
    expect(state.figures()?.regularPayRate).toBe(30);
    expect(replies).toHaveLength(2);
  });

  it('has none for a choice that was refused, until another try', () => {
    open({});
    state.choose({ housing: 'HOTEL' });
    replies[0]?.reply.error(new Error());
    expect([state.isRefused(), state.figures()]).toEqual([true, undefined]);
    state.reCalculatePayPackage();
    replies[1]?.reply.next({ regularPayRate: 35 });
    expect([state.isRefused(), state.figures()?.regularPayRate]).toEqual([false, 35]);
  });

  it('remembers that all is to be taxed while the package still loads, and only then', () => {
    const late = new Subject<JobPayDetailsMaster>();
    open({}, { master: late });
    state.setAllTaxed(true);
    late.next(master);
    late.complete();
    expect(state.choice()).toMatchObject({ isAllTaxed: true, housing: 'NONE' });
    state.setAllTaxed(false);
    state.reload();
    expect(state.choice()?.housing).toBe('STIPEND');
  });

  it('says so when the package doesn’t load', () => {
    open({}, { master: throwError(() => new Error()) });
    expect([state.hasFailed(), state.choice()]).toEqual([true, undefined]);
  });
});
