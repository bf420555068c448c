import { TestBed } from '@angular/core/testing';
import type { SchedulerShift } from '../schedule-records';
import { ShiftCardComponent } from './shift-card.component';

const shift: Partial<SchedulerShift> = {
  clientName: 'Oak',
  candOrderStatusCode: 'CANDIDATE_CONFIRMED',
  rate: 1065,
};

it('The pay of a shift stays in one piece when large text leaves no room beside the button', async () => {
  const card = TestBed.createComponent(ShiftCardComponent);
  card.componentRef.setInput('shift', shift);
  await card.whenStable();
  const element = card.nativeElement as HTMLElement;
  element.style.cssText = 'width: 280px; font-size: 28px';
  const pay = document.createRange();
  pay.selectNodeContents(element.querySelector('strong') ?? element);
  expect(pay.toString()).toBe('$1,065.00/HR');
  expect(pay.getClientRects()).toHaveLength(1);
});
