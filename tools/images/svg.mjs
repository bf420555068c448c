// What all drawings share: the theme's colours, the icon set, the frame of a file.
import { readFileSync } from 'node:fs';

const tokens = readFileSync('src/theme/tokens.scss', 'utf8');
export const colours = {
  white: '#ffffff',
  current: 'currentColor',
  ...Object.fromEntries([...tokens.matchAll(/--app-([\w-]+): (#\w{6});/g)].map((m) => m.slice(1))),
};

export function svg(width, height, content, more = '') {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" ${more}>${content}</svg>`;
}

/** The lines of an icon on its 24 by 24 field. */
export function lines(name) {
  const file = readFileSync(`node_modules/lucide-static/icons/${name}.svg`, 'utf8');
  const content = file.slice(file.indexOf('>', file.indexOf('<svg')) + 1, file.indexOf('</svg>'));
  return content.replace(/\s+(?=\/?>|<|$)/g, '').trim();
}

export function icon(name, { x = 0, y = 0, size = 24, colour, fill = 'none', weight = 2 }) {
  // Most lie as they are: their texts come with the first download.
  const place = `transform="translate(${x} ${y}) scale(${size / 24})" `;
  return `<g ${x || y || size !== 24 ? place : ''}fill="${fill}" stroke="${colour}" stroke-width="${weight}" stroke-linecap="round" stroke-linejoin="round">${lines(name)}</g>`;
}

export const group = (transform, content) => `<g transform="${transform}">${content}</g>`;
