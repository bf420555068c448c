// Tests what needs a real browser (*.browser.spec.ts) in the one that the walks use.
import { spawnSync } from 'node:child_process';
import { findChromium } from '../walks/chromium.ts';

const browser = findChromium();
const env = browser ? { ...process.env, CHROME_BIN: browser } : process.env;
const ng = 'node_modules/@angular/cli/bin/ng.js';
const { status } = spawnSync(
  process.execPath,
  [ng, 'test', '--configuration', 'browser', '--watch=false', ...process.argv.slice(2)],
  { env, stdio: 'inherit' },
);
process.exit(status ?? 1);
