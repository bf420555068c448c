import { firstIcons, iconFrame } from '../../../generated/first-icons';

const known = new Map<string, Node | undefined>();

/**
 * The drawing of an icon of the first screens, which comes with the code; none for other files. A phone shows it
 * ten times faster than an image or a mask of the same look.
 */
export function shapeOf(path: string, keepsColours: boolean): Node | undefined {
  const key = `${keepsColours} ${path}`;
  if (!known.has(key)) known.set(key, draw(firstIcons[path.replace(/^\/?/, '/')], keepsColours));
  return known.get(key);
}

function draw(drawing: string | undefined, keepsColours: boolean): Node | undefined {
  if (!drawing) return undefined;
  const holder = document.createElement('template');
  const lines = keepsColours ? drawing : drawing.replaceAll(/#[\da-f]{6}/gi, 'currentcolor');
  holder.innerHTML = `${iconFrame}${lines}</svg>`;
  const shape = holder.content.querySelector('svg');
  shape?.style.setProperty('display', 'block');
  return shape ?? undefined;
}
