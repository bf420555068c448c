// Turns the list of icons and the drawings into files of the kind that each name tells.
import { Resvg } from '@resvg/resvg-js';
import jpeg from 'jpeg-js';
import { splash } from './brand.mjs';
import { iconFiles } from './icons.mjs';
import { pictureFiles } from './pictures.mjs';
import { colours, icon, svg } from './svg.mjs';

const forms = {
  line: (name, colour) => icon(name, { colour }),
  fill: (name, colour) => icon(name, { colour, fill: colour }),
  face: (name) => icon(name, { colour: colours.ink, fill: '#ffd873', weight: 1.6 }),
  solid: (name, colour) =>
    `<circle cx="12" cy="12" r="11" fill="${colour}"/>` +
    icon(name, { x: 5, y: 5, size: 14, colour: colours.white, weight: 3 }),
};

/** An icon without the frame of its file. */
export function drawShape(look) {
  const [name, colour, form = 'line'] = look.split(' ');
  if (!colours[colour]) throw new Error(`No colour "${colour}" for the icon "${name}".`);
  return forms[form](name, colours[colour]);
}

function encode(file, drawing, width) {
  if (file.endsWith('.svg')) return drawing;
  const points = new Resvg(drawing, { fitTo: { mode: 'width', value: width } }).render();
  return file.endsWith('.jpg')
    ? jpeg.encode({ data: points.pixels, width: points.width, height: points.height }, 88).data
    : points.asPng();
}

/** Name and content of every image; the agency's name stands on some. */
export function* drawAll(agency) {
  for (const [file, look] of iconFiles)
    yield [file, encode(file, svg(24, 24, drawShape(look)), 96)];
  for (const [file, drawing, width] of pictureFiles(agency))
    yield [file, encode(file, drawing, width)];
  for (const [file, drawing] of splash(agency)) yield [file, encode(file, drawing, 720)];
}
