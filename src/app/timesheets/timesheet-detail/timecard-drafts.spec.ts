import { TestBed } from '@angular/core/testing';
import { TimecardDrafts } from './timecard-drafts';
import type { TimeEntry } from '../timecard-records';

it('finds the hours that an earlier version has kept, unless the platform has heard of others', () => {
  const saved = [{ date: '2026-12-28', totalHours: 8 }] as unknown as TimeEntry[];
  const draft = { entries: [{ date: '2026-12-28' }], basis: JSON.stringify(saved) };
  localStorage.setItem('userInfo', '{"candidateId":17}');
  localStorage.setItem('timecardDrafts_17', JSON.stringify({ 5: draft }));
  const drafts = TestBed.inject(TimecardDrafts);
  expect(drafts.find(5, saved)).toHaveLength(1);
  expect(drafts.find(5, [])).toBeUndefined();
});
