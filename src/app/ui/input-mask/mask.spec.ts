import { fillsMask, fitToMask } from './mask';

it.each([
  ['5125550199', '(000) 000-0000', '(512) 555-0199', true],
  ['5125550199', '(999) 999-9999', '(512) 555-0199', true],
  ['+1 512-555-0199', '(000) 000-0000', '(512) 555-0199', true],
  ['(512) 555-01999', '(000) 000-0000', '(512) 555-0199', true],
  ['512', '(000) 000-0000', '(512', false],
  ['call me', '(000) 000-0000', '', false],
  ['123456789', '000-00-0000', '123-45-6789', true],
  ['5', '999', '5', true],
])('"%s" in the mask "%s" is "%s", whole: %s', (text, mask, fitted, isWhole) => {
  expect(fitToMask(text, mask)).toBe(fitted);
  expect(fillsMask(text, mask)).toBe(isWhole);
});
