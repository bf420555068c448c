import { plainText } from './formatted-text.component';

it.each([
  ['Hand it in by <b>Monday</b>, 10 AM.', 'Hand it in by Monday, 10 AM.'],
  [
    '<style>p { margin: 0 }</style><p>You are booked!</p><p>See&nbsp;you</p>',
    'You are booked! See you',
  ],
  ['Fewer than 3 < 4 & more', 'Fewer than 3 < 4 & more'],
])('%s reads as %s', (text, words) => {
  expect(plainText(text)).toBe(words);
});
