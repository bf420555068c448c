const colours = ['#0b6e6e', '#1f5f8b', '#5b4b8a'];

/** A tutorial slide: a plain picture with its title, as a data address. */
export function tutorialPicture(title: string, index: number): string {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 390 600">
<rect width="390" height="600" fill="${colours[index % colours.length] ?? ''}"/>
<text x="195" y="300" fill="#fff" font-family="system-ui" font-size="28" text-anchor="middle">${title}</text>
</svg>`;
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}

/** A facility's picture: its initials. */
export function facilityPicture(name: string): string {
  const initials = name.replaceAll(/[^A-Z]/g, '').slice(0, 2);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96">
<rect width="96" height="96" rx="16" fill="#e3eef2"/>
<text x="48" y="60" fill="#1f4e5f" font-family="system-ui" font-size="34" text-anchor="middle">${initials}</text>
</svg>`;
}
