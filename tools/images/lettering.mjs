// Names and titles as shapes: no phone and no browser needs the font then.
import { readFileSync } from 'node:fs';
import opentype from 'opentype.js';

const file = 'node_modules/@expo-google-fonts/manrope/500Medium/Manrope_500Medium.ttf';
const font = opentype.parse(new Uint8Array(readFileSync(file)).buffer);

/** Of the text in its size, or in the largest that `most` lets. */
export const widthOf = (text, { size, space = 0, most = Infinity }) =>
  Math.min(most, font.getAdvanceWidth(text, size, { letterSpacing: space }));

/** The shape of each letter, in a line that begins at x, or has its middle there. Of its size, as much as `most` lets. */
export function spell(text, { x, y, size, space = 0, most = Infinity, centred = false }) {
  const unknown = [...text].find((letter) => font.charToGlyphIndex(letter) === 0);
  if (unknown) throw new Error(`"${text}" can't be drawn: the font has no "${unknown}".`);
  const options = { letterSpacing: space };
  const fitting = Math.min(size, most / font.getAdvanceWidth(text, 1, options));
  const start = centred ? x - widthOf(text, { size, space, most }) / 2 : x;
  return font.getPaths(text, start, y, fitting, options).map((path) => path.toPathData(1));
}

/** The text as one drawing. */
export const write = (text, { colour, ...place }) =>
  `<path fill="${colour}" d="${spell(text, place).join('')}"/>`;
