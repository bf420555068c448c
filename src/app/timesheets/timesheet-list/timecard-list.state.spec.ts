import { TestBed } from '@angular/core/testing';
import { SessionStore } from '@app/core/session/session-store';
import { type Observable, of, Subject, throwError } from 'rxjs';
import type { TimesheetDashboard } from '../timecard-records';
import { TimesheetService } from '../timesheet.service';
import { TimecardListState } from './timecard-list.state';

const timecard = {
  initiateTimeSheetId: 1,
  clientName: 'Lakeside',
  timeSheetStartDate: '2026-03-01',
  timeSheetEndDate: null,
  payrollStatusId: null,
  jobId: 2,
};

function listOf(...replies: readonly Observable<TimesheetDashboard>[]): TimecardListState {
  const left = [...replies];
  TestBed.configureTestingModule({
    providers: [
      TimecardListState,
      { provide: SessionStore, useValue: { isPRNEnabled: () => true } },
      { provide: TimesheetService, useValue: { getNewTimesheet: () => left.shift() } },
    ],
  });
  return TestBed.inject(TimecardListState);
}

describe('the list of timecards', () => {
  it('counts a list that comes as null as empty', async () => {
    const list = listOf(of({ missingTravelLocalList: [timecard], missingPRNList: null }));
    await list.getNewTimesheetList();
    expect(list.groups().map(({ count }) => count)).toEqual([1, 0, 0]);
    expect(list.sections()).toEqual([{ label: 'Contract', items: [timecard] }]);
  });

  it('says so when one of its lists comes as something else', async () => {
    const odd = 'none' as unknown as null;
    const list = listOf(of({ missingTravelLocalList: [timecard], missingPRNList: odd }));
    await list.getNewTimesheetList();
    expect(list.failed()).toBe(true);
  });

  it('lets go of a submitted timecard, though it doesn’t load again', async () => {
    const offline = throwError(() => new Error());
    const list = listOf(of({ missingTravelLocalList: [timecard] }), offline);
    await list.getNewTimesheetList();
    list.leaveSubmitted(timecard.initiateTimeSheetId);
    await list.getNewTimesheetList();
    expect(list.groups().map(({ count }) => count)).toEqual([0, 0, 0]);
  });

  it('is not set back by a slow earlier reply', async () => {
    const slow = new Subject<TimesheetDashboard>();
    const list = listOf(slow, of({ pendingApprovalTravelLocalList: [timecard] }));
    const first = list.getNewTimesheetList();
    await list.getNewTimesheetList();
    slow.next({ missingTravelLocalList: [timecard] });
    await first;
    expect(list.groups().map(({ count }) => count)).toEqual([0, 1, 0]);
  });
});
