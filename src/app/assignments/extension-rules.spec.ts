import { firstFields, readDaysOff, saysTheSame, toExtensionRequest } from './extension-rules';

it.each([
  ['["05/01/2026","05/02/2026"]', ['05/01/2026', '05/02/2026']],
  ['05/01/2026', ['05/01/2026']],
  ['"05/01/2026"', ['05/01/2026']],
  ['[]', []],
  ['null', null],
  ['Invalid date', null],
  [null, null],
])('days off stored as %s are read as %j', (text, days) => {
  expect(readDaysOff(text)).toEqual(days);
});

it('An extension begins with the last answer, else with what the platform suggests', () => {
  const master = { length: 13, durationTypeId: 'WEEKS' };
  const undecided = { extensionRequest: 'UNSURE', note: 'Waiting for a call' } as const;
  const yes = { length: 8, durationType: 'WEEKS', timeOfRequest: '["05/01/2026"]' };
  expect(firstFields('YES', undecided, master)).toMatchObject({ length: 13, daysOff: null });
  expect(firstFields('UNSURE', undecided)).toMatchObject({ length: null, note: undecided.note });
  expect(firstFields('NO', undecided).note).toBeNull();
  const fields = firstFields('YES', yes, master);
  expect(toExtensionRequest(fields, 'YES', 8101)).toMatchObject({ ...yes, jobSubmittalId: 8101 });
  expect(toExtensionRequest({ ...fields, daysOff: [] }, 'YES', 8101).timeOfRequest).toBe('[]');
});

it('An older answer is told from the one just sent', () => {
  const sent = toExtensionRequest(firstFields('YES', {}, { length: 13 }), 'YES', 8101);
  expect(saysTheSame({ extensionRequest: 'YES', length: '13', note: '' }, sent)).toBe(true);
  expect(saysTheSame({ extensionRequest: 'YES', length: 8 }, sent)).toBe(false);
  expect(saysTheSame({ extensionRequest: 'UNSURE', length: 13 }, sent)).toBe(false);
});
