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
])('after a lost reply to a %s, the lists of shifts load again', (_, send) => {
  TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  vi.spyOn(TestBed.inject(SessionStore), 'getUserInfo').mockReturnValue({ candidateId: 501 });
  const shifts = TestBed.inject(ShiftService);
  const reload = vi.fn();
  const failed = vi.fn();
  shifts.onConfimShiftModalClose.subscribe(reload);
  send(shifts).subscribe({ error: failed });

  const request = TestBed.inject(HttpTestingController).expectOne(() => true);
  request.error(new ProgressEvent('error'));
  expect(reload).toHaveBeenCalledTimes(1);
  expect(failed).toHaveBeenCalledTimes(1);
});
