import { TestBed } from '@angular/core/testing';
import { toDays } from './timecard-days';
import { TimecardDrafts } from './timecard-drafts';
import type { TimeEntry } from '../timecard-records';

it('finds the hours that were entered, unless the platform has heard of others', () => {
  localStorage.setItem('userInfo', '{"candidateId":17}');
  const day = { date: '2026-12-28', totalHours: 8 } as unknown as TimeEntry;
  const drafts = TestBed.inject(TimecardDrafts);
  drafts.keep(5, toDays([{ ...day, candidateComment: 'Late' }]), [day]);
  // What the platform reckons by itself is no other entry.
  expect(drafts.find(5, [{ ...day, totalHours: 9 }])?.[0]?.candidateComment).toBe('Late');
  expect(drafts.find(5, [])).toBeUndefined();
});
