import { globSync, readFileSync, statSync } from 'node:fs';

/** What a build is made of, beside the packages that the lock file names. */
const SOURCES = [
  'src/**/*',
  'tools/{build,images,join-code,page,settings}.mjs',
  'tools/images/*',
  'angular.json',
  'tsconfig*.json',
  '.browserslistrc',
  'package-lock.json',
  'sandbox/settings.json',
];
const isBuilt = (file: string) => !/\.spec\.ts$|test-setup\.ts$/.test(file);

/** Walks show what was built last: this stops them when that is no longer what is written, or an agency's own. */
export default function refuseOtherBuild(): void {
  const built = changedAt('www/index.html');
  if (built === undefined) throw new Error('The app isn’t built yet: npm run build:sample');
  if (nameAndHosts('www/index.html') !== nameAndHosts('src/generated/index.html')) {
    throw new Error('The app was built for another agency than the sample: npm run build:sample');
  }
  const newer = globSync(SOURCES)
    .filter(isBuilt)
    .find((file) => (changedAt(file) ?? 0) > built);
  if (newer) throw new Error(`${newer} has changed since the app was built: npm run build:sample`);
}

/** Whose app a page holds, and which hosts it may call. */
function nameAndHosts(page: string): string | undefined {
  return /default-src[^]*<\/title>/.exec(readFileSync(page, 'utf8'))?.[0].replace(/\s*\/?>/g, '>');
}

function changedAt(file: string): number | undefined {
  const found = statSync(file, { throwIfNoEntry: false });
  return found?.isDirectory() ? 0 : found?.mtimeMs;
}
