import type { Locator, Page } from '@playwright/test';

/** Milliseconds and pixels within which the app takes two taps for one, see `joinQuickTaps`. */
const TOO_SOON = 650;
const ONE_PLACE = 30;

const ways = ['click', 'tap', 'check', 'uncheck'] as const;
type Way = (typeof ways)[number];
type Tap = (this: Locator, options?: { timeout?: number }) => Promise<void>;

let last = { x: 0, y: 0, at: 0 };
let isPatient = false;

/** All taps of the walks come as a person's do: nobody taps at one place again before they see what is there now. */
export function tapPatiently(page: Page): void {
  if (isPatient) return;
  isPatient = true;
  const locators = Object.getPrototypeOf(page.locator('html')) as Record<Way, Tap>;
  for (const name of ways) {
    const tap = locators[name];
    locators[name] = async function (options) {
      const { timeout } = options ?? {};
      // Only now it is known where the tap will fall. A trial would be one for the app, too.
      await this.scrollIntoViewIfNeeded({ timeout }).catch(() => undefined); // The tap itself says what is wrong.
      const box = await this.boundingBox({ timeout });
      const next = box ? { x: box.x + box.width / 2, y: box.y + box.height / 2 } : last;
      const isThere = Math.hypot(next.x - last.x, next.y - last.y) <= ONE_PLACE;
      const wait = last.at + TOO_SOON - Date.now();
      if (isThere && wait > 0) await this.page().waitForTimeout(wait);
      await tap.call(this, options);
      last = { ...next, at: Date.now() };
    };
  }
}

/** Two quick taps at one place, as touches: some of Ionic's parts follow the finger and hear of no click. */
export async function tapTwice(control: Locator): Promise<void> {
  await control.tap({ trial: true });
  // The app may have heard of that.
  await control.page().waitForTimeout(TOO_SOON);
  const box = await control.boundingBox();
  if (!box) throw new Error('What should be tapped is gone.');
  const { touchscreen } = control.page();
  const middle = [box.x + box.width / 2, box.y + box.height / 2] as const;
  await touchscreen.tap(...middle);
  await control.page().waitForTimeout(200);
  await touchscreen.tap(...middle);
}
