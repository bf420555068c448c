// Draws every image that the app shows into src/generated/assets/, from which the build copies them.
// Nothing is drawn again while the drawings, the colours and the icon set are the same.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';

const target = 'src/generated/assets';
const stamp = 'src/generated/images.hash';

const drawings = readdirSync('tools/images').map((file) => `tools/images/${file}`);
const inputs = [...drawings, 'src/theme/tokens.scss', 'node_modules/lucide-static/package.json'];
const hash = createHash('sha256');
for (const file of [fileURLToPath(import.meta.url), ...inputs]) hash.update(readFileSync(file));
const wanted = hash.digest('hex');

if (!existsSync(stamp) || readFileSync(stamp, 'utf8') !== wanted) {
  const { drawAll } = await import('./images/draw.mjs');
  const { firstIcons } = await import('./images/first-icons.mjs');
  rmSync(target, { recursive: true, force: true });
  for (const [name, content] of drawAll()) {
    mkdirSync(dirname(`${target}/${name}`), { recursive: true });
    writeFileSync(`${target}/${name}`, content);
  }
  writeFileSync('src/generated/first-icons.ts', firstIcons());
  writeFileSync(stamp, wanted);
}
