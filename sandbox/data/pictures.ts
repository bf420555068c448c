/*
 * Draws a facility as SVG text: a house with two wings and a tower, among hills and trees. Dice
 * built from the client id choose the colours and sizes. The shapes share a canvas of 320 by 180
 * and stand on a ground line at y = 150; later shapes cover earlier ones.
 */
import { Dice } from './dice.ts';
import type { Facility } from './facilities.ts';

/**
 * Picked as a whole row, so the four colours of a picture belong together.
 */
const skies = [
  { sky: '#dcecf4', hill: '#b9d8c7', wall: '#f8f5ee', roof: '#5a7d9a' },
  { sky: '#fbe9d7', hill: '#d9c9a3', wall: '#ffffff', roof: '#b4694e' },
  { sky: '#e4e6f5', hill: '#b8c3de', wall: '#fdfbf6', roof: '#5d5f8d' },
  { sky: '#e1f1ea', hill: '#a9cfb4', wall: '#fffdf7', roof: '#3f7f74' },
];

/** A facility's picture: its house in a landscape, for each a little different. */
export function facilityPicture({ clientId }: Facility): string {
  const dice = new Dice(clientId);
  const { sky, hill, wall, roof } = dice.pick(skies);
  // Grows upwards from the ground line. Two floors of three columns are 62 wide and 46 high, so
  // the top is at 150 - 46 = 104.
  const wing = (x: number, floors: number, columns: number) => {
    const [width, height] = [columns * 18 + 8, floors * 18 + 10];
    const top = 150 - height;
    const windows = Array.from({ length: floors * columns }, (_, index) => {
      // Counts windows row by row from the top floor: with three columns, index 4 is column 1 of
      // floor 1.
      const [column, floor] = [index % columns, Math.floor(index / columns)];
      const lit = dice.chance(25) ? '#f6cf7d' : '#a9c4d6';
      return `<rect x="${x + 8 + column * 18}" y="${top + 12 + floor * 18}" width="10" height="10" rx="1" fill="${lit}"/>`;
    });
    return `<rect x="${x}" y="${top}" width="${width}" height="${height}" fill="${wall}"/>
<rect x="${x - 3}" y="${top - 4}" width="${width + 6}" height="7" rx="2" fill="${roof}"/>${windows.join('')}`;
  };
  // `x` is the middle of the trunk. At size 20 the trunk starts at y = 130, and a crown of radius
  // 14 around y = 126 overlaps it.
  const tree = (x: number, size: number) =>
    `<rect x="${x - 2}" y="${150 - size}" width="4" height="${size}" fill="#8a6f58"/>
<circle cx="${x}" cy="${146 - size}" r="${size * 0.7}" fill="#6fa287"/>`;
  // Drawn once and kept, because the tower, the box on its roof and the cross must agree on the
  // height. With three floors the tower's top is at 86, exactly where the box ends.
  const tower = dice.between(3, 4);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 180">
<rect width="320" height="180" fill="${sky}"/>
<circle cx="${dice.pick([36, 72, 248, 284])}" cy="${dice.between(28, 50)}" r="15" fill="#ffffff" opacity=".8"/>
<ellipse cx="${dice.between(40, 120)}" cy="165" rx="150" ry="${dice.between(50, 80)}" fill="${hill}"/>
<ellipse cx="${dice.between(220, 300)}" cy="165" rx="140" ry="${dice.between(40, 70)}" fill="${hill}" opacity=".7"/>
${wing(62, dice.between(2, 3), 3)}${wing(199, dice.between(2, 3), 3)}${wing(122, tower, 4)}
<rect x="146" y="${108 - tower * 18}" width="32" height="32" rx="6" fill="${roof}"/>
<path d="M159 ${114 - tower * 18}h6v7h7v6h-7v7h-6v-7h-7v-6h7z" fill="#ffffff"/>
<rect x="152" y="132" width="20" height="18" fill="${roof}"/>
<rect y="150" width="320" height="30" fill="#8fb59b"/>
<path d="M150 150h24l22 30h-68z" fill="#e9e4d8"/>
${tree(36, dice.between(14, 22))}${tree(284, dice.between(16, 24))}${tree(302, 13)}
</svg>`;
}
