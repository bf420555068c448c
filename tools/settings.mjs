// Writes what the app is built of beside its code: settings, page and images. They are the sample agency's wherever
// the app is tried or tested; with the word "build" also those that `npm run build` takes, in a folder of their own.
import { buildSync } from 'esbuild';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { drawImages } from './images.mjs';
import { createPage } from './page.mjs';

const sample = 'sandbox/settings.json';
const table = 'src/app/core/settings/agency-config.ts';

await prepare('src/generated', sample);
if (process.argv[2] === 'build') await prepare('src/generated/build', findSettings());

function findSettings() {
  const named = process.env.APP_SETTINGS;
  // The sample agency must not go out in the place of one whose file is misspelt.
  if (named && !existsSync(named)) stop(`There is no file ${named}, which APP_SETTINGS names.`);
  return named || (existsSync('settings.json') ? 'settings.json' : sample);
}

async function prepare(folder, file) {
  const given = read(file);
  const names = Object.keys(read(sample));
  const missing = names.filter((name) => typeof given[name] !== 'string');
  if (missing.length > 0) {
    stop(`${file} lacks: ${missing.join(', ')}. settings.example.md tells what each is for.`);
  }
  const settings = Object.fromEntries(names.map((name) => [name, given[name]]));
  mkdirSync(folder, { recursive: true });
  write(
    `${folder}/build-settings.ts`,
    `// Written by tools/settings.mjs at every build; never commit it.
export const buildSettings = ${JSON.stringify(settings, null, 2)};
`,
  );

  const agency = (await readTable())[settings.organizationIdentifier];
  if (!agency) {
    stop(`AgencyConfigTable in ${table} has no row "${settings.organizationIdentifier}".`);
  }
  write(`${folder}/index.html`, createPage(settings, agency));
  // For capacitor.config.ts.
  const app = { appId: settings.playStorePackage, appName: agency.agencyName };
  write(`${folder}/app.json`, JSON.stringify(app));
  await drawImages(folder, agency);
}

/** Its texts take in the sample's settings, which are there by now. */
async function readTable() {
  const { outputFiles } = buildSync({
    entryPoints: [table],
    bundle: true,
    format: 'esm',
    write: false,
  });
  const code = Buffer.from(outputFiles[0].contents).toString('base64');
  return (await import(`data:text/javascript;base64,${code}`)).AgencyConfigTable;
}

function read(name) {
  try {
    return JSON.parse(readFileSync(name, 'utf8'));
  } catch {
    // The error itself would print the line, and a key with it.
    stop(`${name} is no valid JSON.`);
  }
}

/** Leaves an unchanged file alone: who watches it would build again. */
function write(target, text) {
  if (!existsSync(target) || readFileSync(target, 'utf8') !== text) writeFileSync(target, text);
}

function stop(reason) {
  console.error(reason);
  process.exit(1);
}
