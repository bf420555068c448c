// Writes the settings of this build, from settings.json or, without one, from the sandbox's own.
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
// Who needs the settings needs the images too: every build, start and test.
import './images.mjs';
import { createPage } from './page.mjs';

const read = (name) => JSON.parse(readFileSync(name, 'utf8'));
const sandbox = read('sandbox/settings.json');
const named = process.env.APP_SETTINGS;
const file = named || 'settings.json';
const isThere = existsSync(file);
// The sample agency must not go out in the place of one whose file is misspelt.
if (named && !isThere) stop(`There is no file ${named}, which APP_SETTINGS names.`);
const settings = isThere ? read(file) : sandbox;

const missing = Object.keys(sandbox).filter((name) => typeof settings[name] !== 'string');
if (missing.length > 0) {
  stop(`${file} lacks: ${missing.join(', ')}. settings.example.md tells what each is for.`);
}

const known = Object.fromEntries(Object.keys(sandbox).map((name) => [name, settings[name]]));
mkdirSync('src/generated', { recursive: true });
write('index.html', createPage(known));
write(
  'build-settings.ts',
  `// Written by tools/settings.mjs at every build; never commit it.
export const buildSettings = ${JSON.stringify(known, null, 2)};
`,
);

/** Leaves an unchanged file alone: who watches it would build again. */
function write(name, text) {
  const target = `src/generated/${name}`;
  if (!existsSync(target) || readFileSync(target, 'utf8') !== text) writeFileSync(target, text);
}

function stop(reason) {
  console.error(reason);
  process.exit(1);
}
