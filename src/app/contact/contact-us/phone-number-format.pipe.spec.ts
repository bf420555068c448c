import { PhoneNumberFormatPipe } from './phone-number-format.pipe';

it.each([
  ['123-456-7890', '(123) 456-7890'],
  ['1234567890', '(123)4567890'],
  ['(123) 456-7890', '(123) 456-7890'],
  ['1-800-555-1234', '(1 8)00-555-1234'],
  ['12', '(12)'],
  [undefined, undefined],
])('shows the phone number %s as %s', (phone, shown) => {
  expect(new PhoneNumberFormatPipe().transform(phone)).toBe(shown);
});
