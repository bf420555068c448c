import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { platformError } from '@app/core/requests/failures';
import { of, throwError } from 'rxjs';
import { ShiftService } from './shift.service';
import { ShiftStanding } from './shift-standing';
import { ALREADY_BOOKED } from './shift-status-rules';

const refusal = new HttpErrorResponse({ status: 409, error: { errorMessage: 'Too late.' } });

it.each([
  { now: 'CANCELLED', told: 'Too late.' },
  { now: 'CANDIDATE_CONFIRMED', told: 'Too late.' },
  { now: 'CONFIRMED', told: ALREADY_BOOKED },
])('tells who gives up a shift that is $now: $told', async ({ now, told }) => {
  const getSubmittalStatus = () => of({ orderStatus: 'SCHEDULED', submittalStatus: now });
  const shifts = { provide: ShiftService, useValue: { getSubmittalStatus } };
  TestBed.configureTestingModule({ providers: [shifts] });
  const withdraw = TestBed.inject(ShiftStanding).giveUp(
    () => 6018,
    () => throwError(() => refusal),
  );
  const failure: unknown = await withdraw('Ill').then(
    () => undefined,
    (error: unknown) => error,
  );
  expect(platformError(failure).errorMessage).toBe(told);
});
