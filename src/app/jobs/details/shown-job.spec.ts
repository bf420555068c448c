import { shownJob } from './shown-job';

const handedOver = { jobId: 7, state: 'Texas', clientName: 'Old name', availableOpenings: 3 };
const fetched = { jobId: 7, state: 'Texas', clientName: 'New name', unitName: '3 North' };

it('shows the same job, whichever reply comes first', () => {
  const match = { unitName: '4 West', patientRatio: 4 };
  const credentials = { certificates: 'BLS', clientName: undefined, unitName: null };
  const job = shownJob({ handedOver, fetched, match, credentials, openings: 5 });
  expect(job).toMatchObject({
    clientName: 'New name',
    certificates: 'BLS',
    unitName: '3 North',
    patientRatio: 4,
    availableOpenings: 5,
  });
  const early = shownJob({ handedOver, match, credentials, openings: 5 });
  expect(early).toMatchObject({ clientName: 'Old name', unitName: '4 West', availableOpenings: 3 });
});

it('takes a listed job’s state for the licence only once it is fetched', () => {
  expect(shownJob({ handedOver }).state).toBeUndefined();
  expect(shownJob({ handedOver, fetched }).state).toBe('Texas');
  const application = { ...handedOver, submittalsType: 'Submittals' };
  expect(shownJob({ handedOver: application }).state).toBe('Texas');
});
