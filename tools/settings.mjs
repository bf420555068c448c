// Writes the settings of this build, from settings.json or, without one, from the sandbox's own.
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
// Who needs the settings needs the images too: every build, start and test.
import './images.mjs';

const sandbox = JSON.parse(readFileSync('sandbox/settings.json', 'utf8'));
const file = process.env.APP_SETTINGS ?? 'settings.json';
const settings = existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : sandbox;

const missing = Object.keys(sandbox).filter((name) => typeof settings[name] !== 'string');
if (missing.length > 0) {
  console.error(
    `${file} lacks: ${missing.join(', ')}. settings.example.md tells what each is for.`,
  );
  process.exit(1);
}

const known = Object.fromEntries(Object.keys(sandbox).map((name) => [name, settings[name]]));
const text = `// Written by tools/settings.mjs at every build; never commit it.
export const buildSettings = ${JSON.stringify(known, null, 2)};
`;
const target = 'src/generated/build-settings.ts';
mkdirSync('src/generated', { recursive: true });
if (!existsSync(target) || readFileSync(target, 'utf8') !== text) writeFileSync(target, text);
