// The agency's mark: four leaves, as of a meadow, and the cross that they leave free between them.
import { spell, widthOf, write } from './lettering.mjs';
import { colours, group, svg } from './svg.mjs';

const leaf = 'M0-2Q0 0 2 0H15Q30 0 30-15V-26Q30-30 26-30H15Q0-30 0-15Z';
const sunny = '#ee9a5f';
const leafColours = [sunny, colours.primary, colours.primary, colours.primary];

/** One leaf of the mark; grown from 0 (none) to 1, turning into its place. */
function drawLeaf(index, colour, grown = 1) {
  const turn = index * 90 - (1 - grown) * 70;
  return group(
    `rotate(${turn.toFixed(2)}) translate(2.6 -2.6) scale(${Math.max(grown, 0).toFixed(4)})`,
    `<path d="${leaf}" fill="${colour}"/>`,
  );
}

/** The mark in white for Android's notifications, which take nothing but shapes. */
export const notificationIcon = `<vector xmlns:android="http://schemas.android.com/apk/res/android"
    android:width="24dp" android:height="24dp" android:viewportWidth="72" android:viewportHeight="72">
${[0, 90, 180, 270]
  .map(
    (
      turn,
    ) => `    <group android:translateX="36" android:translateY="36" android:rotation="${turn}">
        <group android:translateX="2.6" android:translateY="-2.6">
            <path android:fillColor="#FFFFFF" android:pathData="${leaf}"/>
        </group>
    </group>
`,
  )
  .join('')}</vector>
`;

/** The mark around a middle, 65 wide at scale 1. */
export function mark({ x, y, scale = 1, colours: leaves = leafColours }) {
  return group(
    `translate(${x} ${y}) scale(${scale})`,
    leaves.map((colour, index) => drawLeaf(index, colour)).join(''),
  );
}

/** An agency's name, and what its full name adds: "Carrowmede" and "Healthcare". */
function namesOf({ agencyName, appDisplayName = '' }) {
  const isLonger = appDisplayName.startsWith(`${agencyName} `);
  return [agencyName, isLonger ? appDisplayName.slice(agencyName.length + 1) : ''];
}

/** Mark and name side by side, in the middle of the picture. */
export function logo(agency) {
  const [name, more] = namesOf(agency);
  const first = { x: 80, y: more ? 36 : 46, size: 41, most: 268, colour: colours.ink };
  const second = { x: 82, y: 60, size: 18, space: 0.14, most: 264, colour: colours.primary };
  const free = 268 - Math.max(widthOf(name, first), widthOf(more, second));
  return svg(
    350,
    66,
    group(
      `translate(${(free / 2).toFixed(1)} 0)`,
      mark({ x: 33, y: 33 }) + write(name, first) + write(more, second),
    ),
  );
}

/** For narrow places: the name alone beside the mark. */
export const smallLogo = ({ agencyName }) =>
  svg(
    340,
    66,
    mark({ x: 33, y: 33 }) +
      write(agencyName, { x: 80, y: 46, size: 40, most: 258, colour: colours.ink }),
  );

export const markFile = () => svg(66, 66, mark({ x: 33, y: 33 }));

/** The mark in the middle of a square, as wide as this part of it; `ground` lies below. */
export const appIcon = (part, ground = '') =>
  svg(100, 100, ground + mark({ x: 50, y: 50, scale: (100 * part) / 65 }));

const steps = 124;
const within = (frame, from, to) => Math.min(Math.max((frame - from) / (to - from), 0), 1);
const soften = (part) => 1 - (1 - part) ** 3;
/** Grows a little beyond its size and settles. */
const settle = (part) => 1 + 2.2 * (part - 1) ** 3 + 1.2 * (part - 1) ** 2;

function splashFrame(frame, [name, more]) {
  const leaves = leafColours.map((colour, index) => {
    const part = within(frame, 2 + index * 6, 24 + index * 6);
    return part === 0 ? '' : drawLeaf(index, colour, settle(part));
  });
  const line = { x: 300, most: 560, centred: true };
  const letters = spell(name, { ...line, y: 292, size: 56 }).map((letter, index, { length }) => {
    const start = 36 + (index * 20) / length;
    const seen = soften(within(frame, start, start + 16));
    return `<path d="${letter}" transform="translate(0 ${((1 - seen) * 13).toFixed(2)})" opacity="${seen.toFixed(3)}"/>`;
  });
  const below = soften(within(frame, 62, 80));
  // The last frames fade, so that the app's first screen doesn't cut in.
  const shown = 1 - within(frame, 114, 123);
  return svg(
    600,
    400,
    `<g opacity="${shown.toFixed(3)}">` +
      group('translate(300 140) scale(2)', leaves.join('')) +
      `<g fill="${colours.ink}">${letters.join('')}</g>` +
      `<g opacity="${below.toFixed(3)}">${write(more, { ...line, y: 334, size: 25, space: 0.14, colour: colours.primary })}</g></g>`,
  );
}

/** The mark unfolds, the name follows, both rest. */
export const splash = (agency) =>
  Array.from({ length: steps }, (_, frame) => [
    `logo-frames/frame_${String(frame).padStart(3, '0')}_delay-0.04s.png`,
    splashFrame(frame, namesOf(agency)),
  ]);
