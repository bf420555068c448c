import { isBirthday, toDay, toPhone } from './typed-values';

describe('what is typed', () => {
  it.each([
    { text: '12/31/1900', is: true },
    { text: '02/29/2000', is: true },
    { text: '02/31/1990', is: false },
    { text: '00/00/0000', is: false },
    { text: '13/01/1990', is: false },
    { text: '01/01/1899', is: false },
    { text: '12/3', is: false },
    { text: '12/30/2026', is: false },
  ])('takes $text for a birthday: $is', ({ text, is }) => {
    expect(isBirthday(text, new Date(2026, 11, 30))).toBe(is);
  });

  it('reads a stored moment as the day that it names', () => {
    expect(toDay('1990-05-31T23:30:00.000')).toBe('1990-05-31');
  });

  it('keeps the digits of a phone number, and all of one from abroad', () => {
    expect(toPhone('(512) 555-0199')).toBe('5125550199');
    expect(toPhone('+44 20 7946 0000')).toBe('+44 20 7946 0000');
  });
});
