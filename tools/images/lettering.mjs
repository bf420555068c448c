// The agency's own letters: one line of even weight on circles and stems. No font is needed to draw them.
// Each has its width and its line; a small letter is 10 high and stands on 0.
const letters = {
  a: [10, 'M10-5A5 5 0 1 0 0-5A5 5 0 1 0 10-5M10-10V0'],
  b: [10, 'M10-5A5 5 0 1 0 0-5A5 5 0 1 0 10-5M0-16V0'],
  c: [8.6, 'M8.6-8.5A5 5 0 1 0 8.6-1.5'],
  d: [10, 'M10-5A5 5 0 1 0 0-5A5 5 0 1 0 10-5M10-16V0'],
  e: [10, 'M0-5H10A5 5 0 1 0 8.4-1.3'],
  f: [5, 'M5.6-16H5A3 3 0 0 0 2-13V0M-1-10H5'],
  h: [9, 'M0-16V0M0-5.5A4.5 4.5 0 0 1 9-5.5V0'],
  i: [0, 'M0-10V0M0-14.8V-14.7'],
  j: [2, 'M2-10V2A3 3 0 0 1-1 5M2-14.8V-14.7'],
  k: [7.5, 'M0-16V0M7-10L0-3.6M2.8-6.2L7.6 0'],
  l: [0, 'M0-16V0'],
  m: [15, 'M0-10V0M0-6.2A3.75 3.75 0 0 1 7.5-6.2V0M7.5-6.2A3.75 3.75 0 0 1 15-6.2V0'],
  n: [9, 'M0-10V0M0-5.5A4.5 4.5 0 0 1 9-5.5V0'],
  o: [10, 'M10-5A5 5 0 1 0 0-5A5 5 0 1 0 10-5'],
  p: [10, 'M10-5A5 5 0 1 0 0-5A5 5 0 1 0 10-5M0-10V5'],
  r: [5, 'M0-10V0M0-5A5 5 0 0 1 5-10'],
  s: [7, 'M6.8-8.2C5.6-11 .4-10.6 .5-7.5C.6-4.3 7-5.8 7-2.6C7 .9 .9 .7 0-1.9'],
  t: [5, 'M1.5-14V-3A3 3 0 0 0 4.5 0H5.2M-1.5-10H5'],
  u: [9, 'M0-10V-4.5A4.5 4.5 0 0 0 9-4.5M9-10V0'],
  w: [13.6, 'M0-10L3.4 0L6.8-9L10.2 0L13.6-10'],
  x: [8, 'M0-10L8 0M8-10L0 0'],
  y: [8.6, 'M0-10L4.3 0M8.6-10L2.6 5'],
  V: [13, 'M0-16L6.5 0L13-16'],
  I: [0, 'M0-16V0'],
  P: [9, 'M0 0V-16H4.5A4.5 4.5 0 0 1 4.5-7H0'],
  ' ': [4, ''],
};
const gap = 3.7;

/** Each letter of the text with its place; `width` is that of the whole. */
export function spell(text, space = gap) {
  let x = 0;
  const placed = [...text].map((letter) => {
    const [width, line] = letters[letter];
    const at = x;
    x += width + space;
    return { at, line };
  });
  return { placed, width: x - space };
}

/** The text as one drawing with its first stem at x, standing on y. */
export function write(
  text,
  { x, y, scale = 1, colour, weight = 2.2, space = gap, centred = false },
) {
  const { placed, width } = spell(text, space);
  const start = centred ? x - (width * scale) / 2 : x;
  const drawn = placed
    .map(({ at, line }) => `<path transform="translate(${at.toFixed(2)} 0)" d="${line}"/>`)
    .join('');
  return `<g transform="translate(${start} ${y}) scale(${scale})" fill="none" stroke="${colour}" stroke-width="${weight}" stroke-linecap="round" stroke-linejoin="round">${drawn}</g>`;
}
