import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';

/**
 * Draws every image that the app shows into the folder's assets/, from which the build copies them. Nothing is drawn
 * again while the drawings, the colours, the names and the icon set are the same.
 */
export async function drawImages(folder, { agencyName, appDisplayName }) {
  const target = `${folder}/assets`;
  const stamp = `${folder}/images.hash`;

  const drawings = readdirSync('tools/images').map((file) => `tools/images/${file}`);
  const inputs = [...drawings, 'src/theme/tokens.scss', 'node_modules/lucide-static/package.json'];
  const hash = createHash('sha256').update(JSON.stringify([agencyName, appDisplayName]));
  for (const file of [fileURLToPath(import.meta.url), ...inputs]) hash.update(readFileSync(file));
  const wanted = hash.digest('hex');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === wanted) return;

  const { drawAll } = await import('./images/draw.mjs');
  const { firstIcons } = await import('./images/first-icons.mjs');
  // The stamp too: a name that can't be written ends the drawing halfway.
  for (const former of [stamp, target]) rmSync(former, { recursive: true, force: true });
  for (const [name, content] of drawAll({ agencyName, appDisplayName })) {
    mkdirSync(dirname(`${target}/${name}`), { recursive: true });
    writeFileSync(`${target}/${name}`, content);
  }
  writeFileSync(`${folder}/first-icons.ts`, firstIcons());
  writeFileSync(stamp, wanted);
}
