import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { CancelledShifts } from './cancelled-shifts';
import { ShiftService } from './shift.service';

it.each([
  { now: 'CONFIRMED', isCancelled: false },
  { now: 'COMPLETED', isCancelled: false },
  { now: 'CANCELLED', isCancelled: true },
  // Removed from the schedule.
  { now: null, isCancelled: true },
])('a booked shift that is now $now is cancelled: $isCancelled', async ({ now, isCancelled }) => {
  const getSubmittalStatus = () => of({ orderStatus: 'OPEN', submittalStatus: now });
  const shifts = { provide: ShiftService, useValue: { getSubmittalStatus } };
  TestBed.configureTestingModule({ providers: [shifts] });
  expect(await TestBed.inject(CancelledShifts).isCancelled(6018)).toBe(isCancelled);
});
