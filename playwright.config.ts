import { defineConfig } from '@playwright/test';
import { findChromium } from './walks/chromium.ts';

const executablePath = findChromium();

// The platform counts its days where the phone is: in the evening they would differ by one.
const timezoneId = 'America/Chicago';
process.env.TZ = timezoneId;

// Each walk starts a platform of its own, which also serves the app from www/ (see walks/walk.ts).
export default defineConfig({
  testDir: 'walks',
  testMatch: '**/*.walk.ts',
  globalSetup: './walks/fresh-build.ts',
  fullyParallel: true,
  workers: '100%',
  forbidOnly: Boolean(process.env.CI),
  reporter: 'list',
  // Only what fails takes so long: no walk may hang on how fast the machine is.
  expect: { timeout: 60_000 },
  timeout: 300_000,
  // A busy machine may hold up a walk for once; the list then calls it flaky.
  retries: 1,
  use: {
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'en-US',
    timezoneId,
    // The app then moves nothing, so that no step has to wait for an animation.
    contextOptions: { reducedMotion: 'reduce' },
    // Recording each walk, in case it fails, takes a fifth of their time.
    trace: 'on-first-retry',
    launchOptions: {
      ...(executablePath ? { executablePath } : {}),
      args: [
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
        '--no-first-run',
      ],
    },
  },
});
