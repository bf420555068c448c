import { dollars, inThousands } from './money';

it('writes dollars as the browser does', () => {
  const browser = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD' });
  const amounts = [
    0, 5.5e-17, 0.5, 1.005, 9.999, 45, 999.994, 999.995, 1234.5, 85_000, 1_234_567.891, -72.25,
  ];
  expect(amounts.map(dollars.format)).toEqual(amounts.map((amount) => browser.format(amount)));
});

it.each([
  ['1,234.50', '$1,234.50'],
  ['$1,234.50 ', '$1,234.50'],
  ['-5', '-$5.00'],
  [0, '$0.00'],
  ['negotiable', ''],
  ['', ''],
  [null, ''],
  [Number.NaN, ''],
])('reads the amount %j as %s', (amount, text) => {
  expect(dollars.format(amount)).toBe(text);
});

it.each([
  [950, '$950.00'],
  ['1000', '$1K'],
  [93_600, '$93K'],
  [1_250_000, '$1,250K'],
  ['$85,000', '$85K'],
  ['', ''],
])('writes %s in thousands as %s', (amount, text) => {
  expect(inThousands(amount)).toBe(text);
});
