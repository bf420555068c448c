import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

/** The browser to test with: CHROMIUM_PATH, else the first known name on PATH, else Playwright's own. */
export function findChromium(env = process.env): string | undefined {
  if (env.CHROMIUM_PATH) return env.CHROMIUM_PATH;
  const names = [
    // The same browser without windows: each walk costs it half as much.
    'chromium-headless-shell',
    'chromium',
    'chromium-browser',
    'google-chrome-stable',
    'google-chrome',
  ];
  for (const name of names) {
    for (const dir of (env.PATH ?? '').split(delimiter)) {
      const file = join(dir, name);
      try {
        accessSync(file, constants.X_OK);
        return file;
      } catch {
        // Not in this folder.
      }
    }
  }
  return undefined;
}
