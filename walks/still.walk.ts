import type { Page } from '@playwright/test';
import { LoginScreen } from './screens/login.ts';
import { expect, settle, test } from './walk.ts';

// The narrowest phone with the largest text: what moves there moves furthest.
test.use({ viewport: { width: 320, height: 568 } });

test('what comes later moves nothing that is there', async ({ page, platform }) => {
  test.slow();
  await page.addInitScript(watchShifts);
  await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
  // What the home screen has learnt of the person holds for the others.
  await expect(page.getByText('You’re all caught up!')).toBeVisible();
  await settle(page);
  platform.disturb.delay = 300;
  const profile = '/user/candidate-profile';
  for (const screen of [
    '/user/per-diem',
    '/user/set-availability',
    '/user/submittals',
    '/user/my-alerts',
    '/user/matchingjobs?fromNotification=true&notificationId=70001',
    `${profile}/resume`,
    `${profile}/completeAndSubmit`,
  ]) {
    await page.goto(screen);
    await settle(page);
    expect(await shiftOf(page), screen).toBeLessThan(0.05);
  }
});

interface LayoutShift {
  readonly value: number;
  readonly sources: readonly { readonly previousRect: DOMRectReadOnly }[];
}

declare global {
  interface Window {
    shift: number;
  }
}

const shiftOf = (page: Page) => page.evaluate(() => window.shift);

/** Runs in the page: adds up how much of it has moved, and how far. */
function watchShifts(): void {
  window.shift = 0;
  new PerformanceObserver((list) => {
    for (const { value, sources } of list.getEntries() as unknown as LayoutShift[]) {
      // What appears for the first time has moved from nowhere.
      if (sources.some(({ previousRect }) => previousRect.height > 0)) window.shift += value;
    }
  }).observe({ type: 'layout-shift', buffered: true });
  document.addEventListener('DOMContentLoaded', () => {
    document.documentElement.style.fontSize = '200%';
  });
}
