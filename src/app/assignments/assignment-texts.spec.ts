import type { AssignmentCard } from '@app/core/api/assignment-card';
import { sortedLists } from './assignment-list/assignment-lists';
import { calculateDates, cardDates, dayLabel, facilityAddress } from './assignment-texts';

const card: AssignmentCard = {
  jobId: 1,
  jobSubmittalId: 2,
  jobTypeId: 'TRAVEL',
  jobStatus: 'ACTIVE',
  clientName: 'Lakeside General Hospital',
  startDate: '2026-03-07',
  endDate: '2026-06-06',
};

it.each([
  [{}, 12, 'Ending in', '03/07/2026 - 06/06/2026'],
  [{ jobStatus: 'BOOKED' }, 3, 'Begins in', '03/07/2026 - 06/06/2026'],
  [{ jobTypeId: 'PERM', jobStatus: 'PERM_STARTS' }, 0, 'Starts in', '03/07/2026'],
  [{ jobTypeId: 'PERM', jobStatus: 'ACTIVE' }, -5, 'Start past', '03/07/2026'],
] as const)('an assignment with %j and %i days reads “%s”', (of, days, label, dates) => {
  expect(dayLabel({ ...card, ...of }, days)).toBe(label);
  expect(cardDates({ ...card, ...of })).toBe(dates);
});

it.each([
  [
    { clientAddress: '100 Harbor Drive ', state: 'WI', clientCity: 'Milwaukee', zip: '53202' },
    '100 Harbor Drive, WI, Milwaukee, 53202',
  ],
  [{ clientAddress: '  ', state: 'WI' }, 'WI'],
  [{ state: 'WI' }, ''],
])('the address of %j is “%s”', (job, address) => {
  expect(facilityAddress(job)).toBe(address);
});

it('an assignment without a first day takes no other one from the list', () => {
  const unknown = { ...card, startDate: null };
  const { currentAssignments } = sortedLists({ currentAssignments: [card, unknown] });
  expect(currentAssignments).toEqual([unknown, card]);
  expect(cardDates({ ...unknown, endDate: null })).toBe('');
});

it.each([
  ['BOOKED', 'TRAVEL', 3],
  ['ACTIVE', 'TRAVEL', 30],
  ['PERM_STARTS', 'PERM', 3],
] as const)('an assignment that is %s (%s) counts %i days', (jobStatus, jobTypeId, days) => {
  const today = new Date(2026, 2, 7, 23, 30);
  const dates = { startDate: '2026-03-10', endDate: '2026-04-06' };
  expect(calculateDates({ ...dates, jobStatus, jobTypeId }, today)).toBe(days);
  const unknown = { startDate: null, endDate: null, jobStatus, jobTypeId };
  expect(calculateDates(unknown, today)).toBeUndefined();
});
