import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { SessionStore } from '@app/core/session/session-store';
import type { Observable } from 'rxjs';
import { ShiftService } from './shift.service';

it.each<[string, (shifts: ShiftService) => Observable<unknown>]>([
  ['request', (shifts) => shifts.getRequestShift(6001, {} as never)],
  ['answer to an offer', (shifts) => shifts.onAcceptOrDecline({} as never)],
  ['withdrawal', (shifts) => shifts.withdrawShift({} as never)],
  ['cancellation', (shifts) => shifts.cancelOrWithdrawShift({} as never)],
  ['removal', (shifts) => shifts.removeShift(7001)],
])('after a %s the lists of shifts load again, also when its reply is lost', (_, send) => {
  TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  vi.spyOn(TestBed.inject(SessionStore), 'getUserInfo').mockReturnValue({ candidateId: 501 });
  const shifts = TestBed.inject(ShiftService);
  const reload = vi.fn();
  const failed = vi.fn();
  shifts.onConfimShiftModalClose.subscribe(reload);
  const server = TestBed.inject(HttpTestingController);
  send(shifts).subscribe({ error: failed });
  server.expectOne(() => true).flush('true');
  expect(reload).toHaveBeenCalledTimes(1);
  expect(failed).not.toHaveBeenCalled();

  send(shifts).subscribe({ error: failed });
  server.expectOne(() => true).error(new ProgressEvent('error'));
  expect(reload).toHaveBeenCalledTimes(2);
  expect(failed).toHaveBeenCalledTimes(1);
});
