import { changesBetween, standOf } from './form-changes';

describe('What was entered earlier in a form', () => {
  const before = { notes: null, ssn: '***', place: { state: 'Texas', city: 'Austin' } };
  const entered = { notes: 'Nights', ssn: '900', place: { state: 'Texas', city: 'Houston' } };

  it.each([
    ['is open over the same record', before, 'open'],
    ['is open where something else has changed', { ...before, ssn: '901' }, 'open'],
    ['is open where a part of it is saved', { ...before, notes: 'Nights' }, 'open'],
    ['is saved when all of it has arrived', { ...entered, ssn: '***' }, 'saved'],
    [
      'gives way to a newer answer',
      { ...before, place: { state: 'Ohio', city: null } },
      'outdated',
    ],
  ])('%s', (_, record, stand) => {
    expect(standOf(changesBetween(before, entered), record)).toBe(stand);
  });

  it('is still open when none of it could be kept', () => {
    expect(standOf(changesBetween(before, { ...before, ssn: '900' }), before)).toBe('open');
  });
});
