// The icons of the first screens come with the code: as files, each would be a request of its own.
import { drawShape } from './draw.mjs';
import { iconFiles } from './icons.mjs';

const names = [
  ...['menu', 'view-map', 'icon-filter', 'remove', 'down-arrow-jd', 'info', 'icon-calendar-1'],
  ...['check-circle', 'location-blue', 'heart', 'flame', 'favourite-light-blue', 'logo-usd'],
  ...[
    'share-social-blue',
    'upload-blue',
    'travel-blue',
    'local-blue',
    'perdiem-blue',
    'nursing-blue',
  ],
  ...['travel-on', 'travel-off', 'local-on', 'local-off', 'perdiem-on', 'perdiem-off', 'staff'],
  ...['staff-off', 'home-icon', 'file-text', 'menu-search-icon', 'calendar-menu-icon', 'clock'],
  ...['phone', 'welcome-msg-arrow-right', 'assignment', 'file-icon', 'cleared'],
  ...['left-arrow-dark', 'right-arrow-dark', 'angle-left', 'plus-icon'],
];
const homeNames = [
  ...['broadcast', 'my-profile', 'compliance', 'share', 'search', 'my-alerts', 'flame'],
  ...['bookmark', 'favourites', 'support', 'feedback', 'referral', 'thunder'],
];
const files = [
  ...names.map((name) => `icon/${name}.svg`),
  ...homeNames.map((name) => `dashboard/${name}-icon.png`),
  ...['icon/info-icon.png', 'timecards/clock-icon.png', 'timecards/dollar-icon.png'],
];

/** How nearly all are drawn: said once, around each. */
const pen = "stroke-width='2' stroke-linecap='round' stroke-linejoin='round'";

/** A module with their drawings, also of those whose files hold points. */
export function firstIcons() {
  const looks = new Map(iconFiles);
  const icons = files.map((file) => [`/assets/${file}`, tidy(drawShape(looks.get(file)))]);
  return `// Written by tools/images.mjs; never commit it.
export const iconFrame = "<svg viewBox='0 0 24 24' width='100%' height='100%' ${pen}>";
export const firstIcons: Readonly<Record<string, string>> = ${JSON.stringify(Object.fromEntries(icons), null, 2)};
`;
}

const tidy = (drawing) =>
  drawing
    .replaceAll('"', "'")
    .replaceAll(/\s+/g, ' ')
    .replaceAll('> <', '><')
    .replace(` ${pen}`, '');
