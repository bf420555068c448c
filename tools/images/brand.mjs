// The agency's mark: four leaves, as of a meadow, and the cross that they leave free between them.
import { spell, write } from './lettering.mjs';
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

/** Mark and name side by side. */
export function logo({ leaves = leafColours, text = colours.ink, small = colours.primary } = {}) {
  const name = { x: 84, y: 37, scale: 1.86, colour: text, weight: 2.3 };
  const below = { x: 84.5, y: 60, scale: 0.8, colour: small, weight: 2.1, space: 7.6 };
  const drawn = mark({ x: 33, y: 33, colours: leaves }) + write('carrowmede', name);
  return svg(350, 66, drawn + write('healthcare', below));
}

/** For narrow places: the name alone beside the mark. */
export const smallLogo = (text = colours.ink) =>
  svg(
    340,
    66,
    mark({ x: 33, y: 33 }) +
      write('carrowmede', { x: 82, y: 46, scale: 1.85, colour: text, weight: 2.4 }),
  );

export const markFile = (leaves = leafColours) =>
  svg(66, 66, mark({ x: 33, y: 33, colours: leaves }));

/** The mark in the middle of a square, as wide as this part of it; `ground` lies below. */
export const appIcon = (part, ground = '') =>
  svg(100, 100, ground + mark({ x: 50, y: 50, scale: (100 * part) / 65 }));

const steps = 124;
const within = (frame, from, to) => Math.min(Math.max((frame - from) / (to - from), 0), 1);
const soften = (part) => 1 - (1 - part) ** 3;
/** Grows a little beyond its size and settles. */
const settle = (part) => 1 + 2.2 * (part - 1) ** 3 + 1.2 * (part - 1) ** 2;

function splashFrame(frame) {
  const leaves = leafColours.map((colour, index) => {
    const part = within(frame, 2 + index * 6, 24 + index * 6);
    return part === 0 ? '' : drawLeaf(index, colour, settle(part));
  });
  const name = spell('carrowmede');
  const letters = name.placed.map(({ at, line }, index) => {
    const seen = soften(within(frame, 36 + index * 2, 52 + index * 2));
    return `<path d="${line}" transform="translate(${at.toFixed(2)} ${((1 - seen) * 5).toFixed(2)})" opacity="${seen.toFixed(3)}"/>`;
  });
  const below = soften(within(frame, 62, 80));
  // The last frames fade, so that the app's first screen doesn't cut in.
  const shown = 1 - within(frame, 114, 123);
  return svg(
    600,
    400,
    `<g opacity="${shown.toFixed(3)}">` +
      group('translate(300 140) scale(2)', leaves.join('')) +
      `<g transform="translate(${300 - name.width * 1.3} 292) scale(2.6)" fill="none" stroke="${colours.ink}" stroke-width="2.2" stroke-linecap="round" stroke-linejoin="round">${letters.join('')}</g>` +
      `<g opacity="${below.toFixed(3)}">${write('healthcare', { x: 300, y: 334, scale: 1.15, colour: colours.primary, weight: 2, space: 7.4, centred: true })}</g></g>`,
  );
}

/** The mark unfolds, the name follows, both rest. */
export const splash = Array.from({ length: steps }, (_, frame) => [
  `logo-frames/frame_${String(frame).padStart(3, '0')}_delay-0.04s.png`,
  splashFrame(frame),
]);
