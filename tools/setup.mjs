// Brings what the project needs: its packages and, for the walks, a browser.
import { execSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';

const done = 'node_modules/.package-lock.json';
if (!existsSync(done) || statSync(done).mtimeMs < statSync('package-lock.json').mtimeMs) {
  console.log('Installing the packages, which says nothing for a minute or so …');
  execSync('npm ci --no-audit --no-fund --loglevel=error', { stdio: 'inherit' });
}

// Run by the Node.js that was just installed, which npm has put first on the PATH.
if (process.argv.includes('--browser')) execSync('node tools/browser.mjs', { stdio: 'inherit' });
