// Makes sure that the walks have a browser: the machine's own, else one from Playwright, else Debian's.
import { execSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { chromium } from 'playwright';
import { findChromium } from '../walks/chromium.ts';

const asRoot = process.getuid?.() === 0;
const ways = [
  // The libraries that the browser stands on can only be installed by root.
  `playwright install ${asRoot ? '--with-deps ' : ''}chromium`,
  ...(asRoot
    ? ['apt-get update && apt-get install -y --no-install-recommends chromium-headless-shell']
    : []),
];

const isThere = () => findChromium() !== undefined || existsSync(chromium.executablePath());
for (const way of ways) {
  if (isThere()) break;
  try {
    execSync(way, { stdio: 'inherit' });
  } catch {
    console.warn(`That did not work: ${way}`);
  }
}
if (!isThere()) {
  console.error('The walks need Chromium: install it, or name its file in CHROMIUM_PATH.');
  process.exit(1);
}
