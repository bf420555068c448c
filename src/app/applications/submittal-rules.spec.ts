import {
  getSubmittalFilters,
  groupAndSortClients,
  highlightStepsCompleted,
} from './submittal-rules';

it.each([
  ['PERDIEM', ['All Applications', 'Applied', 'Cleared']],
  ['LOCAL', ['All Applications', 'Applied', 'Submitted', 'Interviewed', 'Offered']],
  ['OTHER', []],
])('a list of %s applications can be narrowed', (jobTypeId, labels) => {
  expect(getSubmittalFilters(jobTypeId).map(({ label }) => label)).toEqual(labels);
});

it.each([
  ['submitted', {}, 'Applied! Submitted! Interviewed Offered'],
  ['offered', { autoOffer: true }, 'Applied! Submitted! Offered!'],
  ['applied', { msp: true }, 'Applied Submitted Interviewed Offered'],
] as const)(
  'an application among the %s ones with %o shows how far it is',
  (status, card, shown) => {
    const steps = highlightStepsCompleted(status, card);
    expect(steps.map((step) => step.statusText + (step.isActive ? '!' : '')).join(' ')).toBe(shown);
  },
);

it('lists facilities at which the candidate is cleared before the others, each part by name', () => {
  const rows = [
    { clientName: 'Aster', fileComplete: false },
    { clientName: ' zinnia' },
    { clientName: 'Maple', fileComplete: true },
    { clientName: 'birch', fileComplete: true },
  ];
  expect(groupAndSortClients(rows).map(({ clientName }) => clientName)).toEqual([
    'birch',
    'Maple',
    'Aster',
    ' zinnia',
  ]);
  expect(groupAndSortClients(null)).toEqual([]);
});
