import { changesBetween, lostIn, openChanges } from './form-changes';

describe('What was entered earlier in a form', () => {
  const before = { notes: null, ssn: '***', place: { state: 'Texas', city: 'Austin' } };
  const entered = { notes: 'Nights', ssn: '***', place: { state: 'Texas', city: 'Houston' } };

  it.each([
    { over: 'the same record', record: before, open: ['Nights', 'Houston'] },
    {
      over: 'one of which a part is saved',
      record: { ...before, notes: 'Nights' },
      open: ['Houston'],
    },
    { over: 'one in which all of it has arrived', record: entered, open: [] },
    {
      over: 'one in which somebody else has changed an answer',
      record: { ...before, place: { state: 'Ohio', city: 'Austin' } },
      open: ['Nights'],
      isOutdated: true,
    },
  ])('is entered again over $over: $open', ({ record, open, isOutdated = false }) => {
    const stand = openChanges(changesBetween(before, entered), record);
    expect(stand.open.map(({ value }) => value)).toEqual(open);
    expect(stand.areSomeOutdated).toBe(isOutdated);
  });

  it('is asked for again where it may not be kept, also when nothing is stored yet', () => {
    const empty = { ssn: null, document: null };
    const typed = { ssn: '900-12-3456', document: new File([], 'license.jpg') };
    expect(lostIn(openChanges(changesBetween(empty, typed), empty).open)).toBe('SSN and file');
    const nurse = { offeringId: 'NURSING', specialtyIds: [11] };
    expect(lostIn(changesBetween(nurse, { ...nurse, specialtyIds: [11, 12] }))).toBe('');
  });
});
