// The icons of the first screens come with the code: as files, each would be a request of its own.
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
];

/** A module with their drawings, from the files that were drawn. */
export function firstIcons(drawings) {
  const icons = names.map((name) => [
    `/assets/icon/${name}.svg`,
    address(drawings.get(`icon/${name}.svg`)),
  ]);
  return `// Written by tools/images.mjs; never commit it.
export const firstIcons: Readonly<Record<string, string>> = ${JSON.stringify(Object.fromEntries(icons), null, 2)};
`;
}

function address(drawing) {
  const text = drawing.replaceAll('"', "'").replaceAll(/\s+/g, ' ').replaceAll('> <', '><');
  return `data:image/svg+xml,${text.replaceAll('#', '%23').replaceAll('<', '%3C').replaceAll('>', '%3E')}`;
}
