import { TestBed } from '@angular/core/testing';
import { SessionStore } from '@app/core/session/session-store';
import { CandidateProfileService } from '@app/profile/candidate-profile.service';
import { type Observable, of, Subject } from 'rxjs';
import { PerDiemService } from '../../per-diem.service';
import { ScheduleService } from '../../schedule.service';
import type {
  SchedulerDayListing,
  SchedulerPlottingDay,
  SchedulerSearchRequest,
} from '../../schedule-records';
import { ShiftService } from '../../shift.service';
import { MyScheduleState } from './my-schedule.state';

const steps = { clientMarkedAsPreferred: true, fileCompleted: true };
const shiftOn = (shiftDate: string): SchedulerDayListing => ({
  myShifts: [{ shiftDate, candOrderStatusCode: 'CONFIRMED' } as never],
});

function stateOver(schedule: object): MyScheduleState {
  TestBed.configureTestingModule({
    providers: [
      MyScheduleState,
      { provide: ScheduleService, useValue: schedule },
      {
        provide: ShiftService,
        useValue: { isCandidatePRN: () => Promise.resolve(true), mayBeCandidatePRN: () => true },
      },
      {
        provide: CandidateProfileService,
        useValue: { getDashboardStep: () => of(steps), lastDashboardStep: () => undefined },
      },
    ],
  });
  vi.spyOn(TestBed.inject(SessionStore), 'getUserInfo').mockReturnValue({ offeringId: 'NURSING' });
  return TestBed.inject(MyScheduleState);
}

it('shows the day that was chosen last, whichever reply comes last', async () => {
  const replies = new Map<string, Subject<SchedulerDayListing>>();
  const schedule = {
    getSchedularPlotting: (): Observable<SchedulerPlottingDay[]> => of([]),
    getSchedularListing: ({ searchDateRange: [day = ''] }: SchedulerSearchRequest) => {
      const reply = new Subject<SchedulerDayListing>();
      replies.set(day, reply);
      return reply;
    },
  };
  const state = stateOver(schedule);
  const answer = (day: string) => {
    replies.get(day)?.next(shiftOn(day));
    replies.get(day)?.complete();
  };
  const shown = () => state.shown()?.shifts.map((each) => each.shiftDate);

  await state.enter({ day: '2026-03-08' });
  TestBed.tick();
  state.day.set('2026-03-09');
  TestBed.tick();
  expect(shown()).toBeUndefined();
  answer('2026-03-09');
  answer('2026-03-08');
  await vi.waitFor(() => expect(shown()).toEqual(['2026-03-09']));

  // While the same day is loaded again, its list stays, also when that fails.
  state.reload();
  TestBed.tick();
  expect(shown()).toEqual(['2026-03-09']);
  // A reply that is on its way may not know of the next change.
  const early = replies.get('2026-03-09');
  state.reload();
  TestBed.tick();
  expect(replies.get('2026-03-09')).not.toBe(early);
  expect(shown()).toEqual(['2026-03-09']);
  replies.get('2026-03-09')?.error(new Error('No answer'));
  await vi.waitFor(() => expect(state.dayFailed()).toBe(true));
  expect(shown()).toEqual(['2026-03-09']);
});

it('opens the month, unless the person comes back to a week', async () => {
  const state = stateOver({
    getSchedularPlotting: () => of([]),
    getSchedularListing: () => of({}),
  });
  // Left from an earlier visit that ended with the phone's back button.
  TestBed.inject(PerDiemService).openWeekView = true;
  await state.enter({});
  expect(state.isWeek()).toBe(false);

  state.showWeekOf('2026-03-08');
  await state.enter({});
  expect(state.isWeek()).toBe(true);
  await state.enter({ openShifts: true });
  expect(state.isWeek()).toBe(false);

  // Nor does the schedule go when the platform can't say once more who sees it.
  vi.spyOn(TestBed.inject(ShiftService), 'isCandidatePRN').mockRejectedValue(
    new Error('No answer'),
  );
  await state.enter({});
  expect([state.standing(), state.failed()]).toEqual(['cleared', false]);

  // A day that is wanted doesn't wait for that either.
  void state.enter({ day: '2026-03-09' });
  expect([state.isWeek(), state.day()]).toEqual([true, '2026-03-09']);
});

it('opens a day of a month that is still on its way', async () => {
  const month = new Subject<SchedulerPlottingDay[]>();
  const state = stateOver({ getSchedularPlotting: () => month, getSchedularListing: () => of({}) });
  await state.enter({});
  TestBed.tick();
  expect(state.openedBy('2026-03-08')).toBe('week');
  month.next([]);
  month.complete();
  await vi.waitFor(() => expect(state.openedBy('2026-03-08')).toBeUndefined());
});
