import { applicationLists, getSortedData } from './application-lists';

const card = (jobSubmittalId: number, msp = false) => ({ jobSubmittalId, jobId: 1, msp });

it('lists what another company fills last, in whatever list it came', () => {
  const lists = applicationLists({
    offered: [card(1, true), card(2), card(3, true)],
    submitted: [card(4, true)],
    interviewed: null,
    appliedJobs: [card(5)],
  });
  const shown = (status: Parameters<typeof getSortedData>[1]) =>
    getSortedData(lists, status).map((each) => each.card.jobSubmittalId);
  expect(shown(null)).toEqual([2, 5, 3, 1, 4]);
  expect(shown('applied')).toEqual([5, 3, 1, 4]);
  expect(shown('offered')).toEqual([2]);
  expect(lists.appliedJobs[1]?.steps.some(({ isActive }) => isActive)).toBe(false);
});
