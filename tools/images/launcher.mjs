// The pictures of the phone projects: the app's icon on the home screen, and what the phone shows while it starts.
import { Resvg } from '@resvg/resvg-js';
import { crc32, deflateSync } from 'node:zlib';
import { appIcon } from './brand.mjs';
import { colours, svg } from './svg.mjs';

const ground = (radius) =>
  `<rect width="100" height="100" rx="${radius}" fill="${colours.white}"/>`;

/** By the names that the projects give them. */
const drawings = [
  [/ic_launcher_foreground/, appIcon(0.4)], // Android cuts off all but the middle two thirds.
  [/ic_launcher_round/, appIcon(0.52, ground(50))],
  [/ic_launcher/, appIcon(0.6, ground(18))],
  [/AppIcon/, appIcon(0.62, ground(0))],
  [/splash/, appIcon(0.24)],
];

const drawn = new Map();

/** Ours in place of a project's picture, in the same size; nothing for one that isn't the app's. */
export function launcherPicture(file, content) {
  const found = drawings.find(([name]) => name.test(file));
  if (!found) return undefined;
  const [width, height] = [content.readUInt32BE(16), content.readUInt32BE(20)];
  const [name, drawing] = found;
  const key = `${name} ${width} ${height}`;
  if (!drawn.has(key)) {
    const picture = fill(drawing, width, height);
    drawn.set(key, /AppIcon|splash/.test(file) ? withoutAlpha(picture) : picture.asPng());
  }
  return drawn.get(key);
}

/** In the middle of a picture that may be wider or higher. */
function fill(drawing, width, height) {
  const size = Math.min(width, height);
  const place = `x="${(width - size) / 2}" y="${(height - size) / 2}" width="${size}" height="${size}"`;
  const placed = drawing.replace(/width="100" height="100"/, place);
  return new Resvg(svg(width, height, placed)).render();
}

/** Apple takes no icon that could be transparent. */
function withoutAlpha({ width, height, pixels }) {
  const rows = Buffer.alloc(height * (1 + width * 3));
  for (let y = 0, at = 0; y < height; y++) {
    at++;
    for (let x = 0; x < width; x++) {
      const from = (y * width + x) * 4;
      // What is left free is white.
      for (let c = 0; c < 3; c++) rows[at++] = pixels[from + c] + 255 - pixels[from + 3];
    }
  }
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([8, 2], 8);
  const signature = Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]);
  const parts = [
    part('IHDR', header),
    part('IDAT', deflateSync(rows)),
    part('IEND', Buffer.alloc(0)),
  ];
  return Buffer.concat([signature, ...parts]);
}

function part(name, content) {
  const named = Buffer.concat([Buffer.from(name), content]);
  const [length, check] = [Buffer.alloc(4), Buffer.alloc(4)];
  length.writeUInt32BE(content.length);
  check.writeUInt32BE(crc32(named));
  return Buffer.concat([length, named, check]);
}
