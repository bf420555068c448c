// Drawings of our own: what the icon set doesn't have.
import { appIcon, logo, mark, markFile, smallLogo } from './brand.mjs';
import { write } from './lettering.mjs';
import { colours, group, icon, svg } from './svg.mjs';

const c = colours;
const box = (x, y, width, height, radius, fill, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}" ${more}/>`;
const disc = (x, y, r, fill) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`;

/** Soft leaves of the mark in a row, as ground for a scene. */
const meadow = (x, y, scale) =>
  mark({
    x,
    y,
    scale,
    colours: [c['accent-soft'], c['primary-soft'], c['primary-soft'], c['primary-soft']],
  });

/** A card with a picture and lines in the place of text. */
function card({ x, y, width, name, colour, marked = false }) {
  const soft = colour === c.accent ? c['accent-soft'] : c['primary-soft'];
  return group(
    `translate(${x} ${y})`,
    box(0, 3, width, 72, 16, c.ink, 'opacity=".06"') +
      box(0, 0, width, 72, 16, c.white, `stroke="${c.line}"`) +
      box(14, 14, 44, 44, 12, soft) +
      icon(name, { x: 24, y: 24, size: 24, colour }) +
      box(72, 22, width - 140, 9, 4.5, c.ink, 'opacity=".75"') +
      box(72, 42, width - 175, 7, 3.5, c.edge, 'opacity=".6"') +
      (marked
        ? disc(width - 32, 36, 13, c.primary) +
          icon('check', { x: width - 40, y: 28, size: 16, colour: c.white, weight: 3 })
        : icon('chevron-right', { x: width - 42, y: 26, size: 20, colour: c.edge })),
  );
}

/** One page of the tour: what the app does, said in three words and shown in three cards. */
function tourPage(title, names, marked) {
  const cards = names.map((name, index) =>
    card({
      x: 45 + (index - 1) * 12,
      y: 115 + index * 92,
      width: 300,
      name,
      colour: index === marked ? c.primary : index === 1 ? c.accent : c.primary,
      marked: index === marked,
    }),
  );
  return svg(
    390,
    540,
    meadow(195, 240, 5.2) +
      cards.join('') +
      write(title, { x: 195, y: 475, size: 32, colour: c.ink, centred: true }),
  );
}

const emptyScene = (name, mood = c.primary) =>
  svg(
    200,
    160,
    meadow(100, 80, 2.1) +
      box(52, 37, 96, 92, 22, c.ink, 'opacity=".06"') +
      box(52, 34, 96, 92, 22, c.white, `stroke="${c.line}"`) +
      icon(name, { x: 76, y: 56, size: 48, colour: mood, weight: 1.6 }),
  );

/** A ribbon at the top of a card; its text lies over it. The strip joins on to another one. */
const flag = (colour, strip = false) =>
  svg(
    120,
    26,
    `<path d="${strip ? 'M0 0H120L112 13L120 26H0L8 13Z' : 'M0 0H120L112 13L120 26H0Z'}" fill="${colour}"/>`,
    'preserveAspectRatio="none"',
  );

const storeBadge = (line, name) =>
  svg(
    160,
    46,
    box(0.5, 0.5, 159, 45, 10, c.ink) +
      icon('smartphone', { x: 11, y: 11, size: 24, colour: c.white, weight: 1.8 }) +
      `<g fill="${c.white}" font-family="system-ui, sans-serif"><text x="43" y="18" font-size="9.5">${line}</text><text x="43" y="35" font-size="16" font-weight="600">${name}</text></g>`,
  );

const tickBox = (ticked) =>
  svg(
    25,
    25,
    ticked
      ? box(1.5, 1.5, 22, 22, 6.5, c.primary) +
          icon('check', { x: 4.5, y: 4.5, size: 16, colour: c.white, weight: 3.4 })
      : box(2.25, 2.25, 20.5, 20.5, 6, c.white, `stroke="${c.edge}" stroke-width="1.5"`),
  );

const face = svg(
  200,
  200,
  box(0, 0, 200, 200, 0, c['primary-soft']) +
    disc(100, 78, 34, c.primary) +
    `<path d="M34 200C34 150 62 126 100 126S166 150 166 200Z" fill="${c.primary}"/>`,
);

const welcome = svg(
  390,
  844,
  box(0, 0, 390, 844, 0, c.white) +
    `<path d="M0 716C90 668 170 690 240 716S350 742 390 712V844H0Z" fill="${c['primary-soft']}"/>` +
    `<path d="M0 778C80 742 150 802 240 778S350 744 390 764V844H0Z" fill="${c.primary}" opacity=".16"/>` +
    disc(318, 664, 24, c['accent-soft']),
  'preserveAspectRatio="xMidYMid slice"',
);

const pass = svg(
  390,
  560,
  box(0, 0, 390, 560, 24, c['primary-dark']) +
    `<path d="M0 330C120 250 220 420 390 300V536A24 24 0 0 1 366 560H24A24 24 0 0 1 0 536Z" fill="${c.primary}"/>`,
);

const marker = svg(
  24,
  32,
  `<path d="M12 31C12 31 22.5 19.5 22.5 12A10.5 10.5 0 0 0 1.5 12C1.5 19.5 12 31 12 31Z" fill="${c.primary}" stroke="#fff" stroke-width="1.5"/>` +
    `<path d="M12 7.5V16.5M7.5 12H16.5" stroke="#fff" stroke-width="2.8" stroke-linecap="round"/>`,
);

const search = svg(
  64,
  64,
  disc(32, 34, 29, '#17302f22') +
    disc(32, 32, 29, c.primary) +
    icon('search', { x: 19, y: 19, size: 26, colour: c.white, weight: 2.2 }),
);

/** A file's name, its drawing and, for a picture of points, its width. */
export const pictureFiles = (agency) => [
  ['logo.svg', logo(agency)],
  ['logo-sm.svg', markFile()],
  ['logo-sm-dark.svg', smallLogo(agency)],
  ['logo-sm.png', smallLogo(agency), 680],
  ['icon/color-logo.svg', markFile()],
  ['icon/favicon.png', markFile(), 96],
  // What a browser puts on the phone's home screen.
  ['icon/apple-touch-icon.png', appIcon(0.62, box(0, 0, 100, 100, 0, c.white)), 180],
  ['app-entry/app-entry-logo.png', logo(agency), 540],
  ['blueFlag.svg', flag(c.primary)],
  ['blueFlagStrip.svg', flag(c.primary, true)],
  ['orangeFlag.svg', flag(c.accent)],
  ['icon/greenFlag.svg', flag(c.success)],
  ['icon/greenFlagStrip.svg', flag(c.success, true)],
  ['icon/checkbox-checked.svg', tickBox(true)],
  ['icon/checkbox-unchecked.svg', tickBox(false)],
  ['icon/marker.png', marker, 96],
  ['icon/menu-search-icon-shadow.png', search, 192],
  ['app-store-icon.svg', storeBadge('Get it on the', 'App Store')],
  ['play-store-icon.svg', storeBadge('Get it on', 'Google Play')],
  ['male.jpg', face, 200],
  ['mail.jpg', face, 200],
  [
    'vip-text-new.svg',
    svg(90, 44, write('VIP', { x: 4, y: 37, size: 44, space: 0.06, colour: c.white })),
  ],
  ['bg-welcome.svg', welcome],
  ['access-pass-bg-new.png', pass, 780],
  ['calendar-empty-screen.svg', emptyScene('calendar-days')],
  ['calendar-left-empty-screen.svg', emptyScene('calendar-search')],
  ['timecards/no-pay-screen.png', emptyScene('wallet'), 600],
  [
    'img-wlk-thr-1.png',
    tourPage('find your next job', ['plane', 'map-pin-house', 'heart-pulse'], 1),
    780,
  ],
  [
    'img-wlk-thr-2.png',
    tourPage('apply in a minute', ['file-text', 'stethoscope', 'send'], 2),
    780,
  ],
  ['img-wlk-thr-3.png', tourPage('pick up a shift', ['sun', 'moon', 'calendar-days'], 0), 780],
  [
    'img-wlk-thr-4.png',
    tourPage('see your pay', ['clock', 'wallet', 'circle-dollar-sign'], 2),
    780,
  ],
];
