import { MASK_CLASSES, fillsMask, fitToMask, matchMask, showInMask } from './mask';

it.each([
  ['5125550199', '(000) 000-0000', '(512) 555-0199', true],
  ['5125550199', '(999) 999-9999', '(512) 555-0199', true],
  ['+1 512-555-0199', '(000) 000-0000', '(512) 555-0199', true],
  ['1-512-555-0199', '(000) 000-0000', '(512) 555-0199', true],
  ['1990-05-31T00:00', '00/00/0000', '05/31/1990', true],
  ['(512) 555-01999', '(000) 000-0000', '(512) 555-0199', true],
  ['512', '(000) 000-0000', '(512', false],
  ['+63 2 8123 456', '(000) 000-0000', '+63 2 8123 456', false],
  ['call me', '(000) 000-0000', '', false],
  ['123456789', '000-00-0000', '123-45-6789', true],
  ['5', '999', '5', true],
])('"%s" in the mask "%s" is "%s", whole: %s', (text, mask, fitted, isWhole) => {
  expect(fitToMask(text, mask)).toBe(fitted);
  expect(fillsMask(text, mask)).toBe(isWhole);
});

it.each([
  ['512.555.0199', '(000) 000-0000', '(512) 555-0199'],
  ['+1 (512) 555 0199', '(000) 000-0000', '(512) 555-0199'],
  ['1990-05-31T00:00', '00/00/0000', '05/31/1990'],
  ['+65 6123 4567', '(000) 000-0000', '+65 6123 4567'],
  ['555-0199', '(000) 000-0000', '555-0199'],
  ['***-**-6789', '000-00-0000', '***-**-6789'],
  ['20-30', '9999', '20-30'],
])('The stored "%s" is shown in the mask "%s" as "%s"', (text, mask, shown) => {
  expect(showInMask(text, mask)).toBe(shown);
});

const fax = '(999) 999-9999 a99999';

it.each([
  ['5', fax, '(5'],
  ['(5125', fax, '(512) 5'],
  ['q', fax, '('],
  ['(512q', fax, '(512) '],
  ['(512)', fax, '(512)'],
  ['(512 ', fax, '(512) '],
  ['5125550199', fax, '(512) 555-0199'],
  ['512-555-0199', fax, '(512) '],
  ['(512) 555-01993', fax, '(512) 555-0199 '],
  ['(512) 555-0199 X', fax, '(512) 555-0199 '],
  ['(512) 555-0199 x123456', fax, '(512) 555-0199 x12345'],
  ['(512) 5550199', fax, '(512) 555-0199'],
  ['(512) 55-0199', fax, '(512) 55'],
  ['1', String.raw`\A99`, 'A'],
  ['A1', String.raw`\A99`, 'A1'],
])('"%s" in a mask with letters, "%s", is "%s"', (text, mask, fitted) => {
  expect(fitToMask(text, mask)).toBe(fitted);
});

it('Letters of a mask can take something else', () => {
  expect(fitToMask('719', '99', { ...MASK_CLASSES, '9': /[0-7]/ })).toBe('71');
  expect(fitToMask('79', '99', { ...MASK_CLASSES, '9': /[0-7]/ })).toBe('7');
  expect(fitToMask('f7', 'h9', { h: /[0-9a-f]/ })).toBe('f9');
  expect([matchMask('(512', fax), matchMask('(512) 555-0199 x12345', fax)]).toEqual([false, true]);
});
