import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { SessionStore } from '@app/core/session/session-store';
import type { TimecardKey } from './timecard-records';
import { TimesheetService } from './timesheet.service';

const contract: TimecardKey = {
  initiateTimecardId: 11,
  timecardDetailsId: 12,
  timecardDetailsMasterId: 13,
  jobId: 14,
  clientId: 15,
  payDate: '03/06/2026',
};
const perDiem = { ...contract, jobId: null };
const policy = 'UNSIGNED_AGENCY_TS';

describe('the hours of a timecard', () => {
  it.each([
    ['a contract', contract, null, false, 'v2/…/initiateTimecardId/11', 'v2/…/details/12'],
    [
      'a contract',
      contract,
      policy,
      false,
      'v3/…/initiateTimecardId/11',
      'v3/…/initiateTimecardId/11/details/12',
    ],
    [
      'a contract',
      contract,
      null,
      true,
      'v3/…/initiateTimecardId/11',
      'v3/…/initiateTimecardId/11/details/12',
    ],
    [
      'a shift',
      perDiem,
      null,
      false,
      'v2/…/initiateTimecardId/11',
      'v3/…/initiateTimecardId/11/master/13',
    ],
    [
      'a shift',
      perDiem,
      policy,
      false,
      'v3/…/client/15/initiateTimecardId/11/payDate/03%2F06%2F2026',
      'v3/…/initiateTimecardId/11/master/13',
    ],
  ])(
    'of %s (%o) under %s, final %s, go first to %s and then to %s',
    (_, key, policy, finalSubmit, first, later) => {
      TestBed.configureTestingModule({
        providers: [provideHttpClient(), provideHttpClientTesting()],
      });
      TestBed.inject(SessionStore).setUserInfo({ candidateId: 17 });
      const service = TestBed.inject(TimesheetService);
      const save = { entries: [], finalSubmit, policy };
      service.submitTimesheetEntries(key, save).subscribe();
      service.updateTimesheetEntries(key, save).subscribe();
      const calls = TestBed.inject(HttpTestingController).match(() => true);
      const addresses = calls.map(({ request }) =>
        request.url.replace(/^.*(v\d)\/candidates\/17\/timesheet/, '$1/…'),
      );
      expect(addresses).toEqual([first, later]);
      expect(calls.map(({ request }) => request.params.get('finalSubmit'))).toEqual(
        Array(2).fill(String(finalSubmit)),
      );
    },
  );
});
