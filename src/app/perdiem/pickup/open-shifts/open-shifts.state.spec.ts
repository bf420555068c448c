import { TestBed } from '@angular/core/testing';
import { map, of, Subject, throwError, timer } from 'rxjs';
import { ShiftService } from '../../shift.service';
import type { OpenShiftDayCount, SavedSearchCriteria } from '../../shift-records';
import { OpenShiftsState } from './open-shifts.state';

const DAY = '2026-03-11';
const counts: readonly OpenShiftDayCount[] = [
  { orderDate: DAY, count8Hrs: 0, count10Hrs: 0, count12Hrs: 1, countOthers: 0 },
];

function create(savedFilter: string) {
  const server = { filter: savedFilter };
  const saving = new Subject<Partial<SavedSearchCriteria>>();
  const shifts = {
    getPreferencesByCode: vi.fn(() => of([{ id: 7, filter: server.filter }])),
    savePreferencesByCode: vi.fn((filter: string, _: string, id: number | null) => {
      saving.subscribe(() => (server.filter = filter));
      return id === null ? throwError(() => new Error('A second row')) : saving;
    }),
    getOpenShiftCount: () => timer(10).pipe(map(() => [...counts])),
    getOpenShiftList: vi.fn(() => of({ records: [], count: 0, nextStart: 0 })),
  };
  TestBed.configureTestingModule({
    providers: [OpenShiftsState, { provide: ShiftService, useValue: shifts }],
  });
  const finishSave = () => {
    saving.next({ id: 7 });
    saving.complete();
  };
  return { state: TestBed.inject(OpenShiftsState), shifts, finishSave };
}

it('fetches the list of a day once, whatever is counted again around it', async () => {
  const { state, shifts } = create('{}');
  state.month.set(DAY);
  await state.enter();
  TestBed.tick();
  await vi.waitFor(() => expect(state.busyDays()).toContain(DAY));
  state.showWeekOf(DAY);
  TestBed.tick();
  await vi.waitFor(() => expect(state.isLoading()).toBe(false));
  TestBed.tick();
  expect(shifts.getOpenShiftList).toHaveBeenCalledOnce();
});

it('keeps the filter that is still being saved when everything is loaded again', async () => {
  const { state, finishSave } = create('{"clientIds":["501"],"shiftTypeIds":[1]}');
  await state.enter();
  expect(state.filter()).toEqual({ clientIds: [501], shiftTypeIds: ['1'] });
  state.saveAndApplyOpenShiftPreferences({ clientIds: [], shiftTypeIds: ['1'] });
  const entered = state.enter();
  await new Promise((done) => setTimeout(done));
  finishSave();
  await entered;
  expect(state.filter()).toEqual({ clientIds: [], shiftTypeIds: ['1'] });
});

it('says that the saved filter didn’t load, and replaces it all the same', async () => {
  const { state, shifts, finishSave } = create('{"clientIds":[501],"shiftTypeIds":[]}');
  shifts.getPreferencesByCode.mockReturnValueOnce(throwError(() => new Error('No answer')));
  await state.enter();
  expect(state.filterFailed()).toBe(true);
  state.saveAndApplyOpenShiftPreferences({ clientIds: [], shiftTypeIds: ['3'] });
  await vi.waitFor(() => expect(shifts.savePreferencesByCode.mock.lastCall?.[2]).toBe(7));
  finishSave();
  await state.enter();
  expect(state.filter()).toEqual({ clientIds: [], shiftTypeIds: ['3'] });
  expect(state.filterFailed()).toBe(false);
});
