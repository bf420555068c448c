import type { Locator, Page } from '@playwright/test';

/** Milliseconds and pixels in which the app takes a second tap for a stray one, see `aimTaps`. */
const TOO_SOON = 650;
const ONE_PLACE = 30;

const ways = ['click', 'tap', 'check', 'uncheck'] as const;
type Way = (typeof ways)[number];
type Tap = (this: Locator, options?: { trial?: boolean }) => Promise<void>;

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
      // Only now it is known where the tap will fall.
      await tap.call(this, { ...options, trial: true });
      const box = await this.boundingBox();
      const next = box ? { x: box.x + box.width / 2, y: box.y + box.height / 2 } : last;
      const isThere = Math.hypot(next.x - last.x, next.y - last.y) <= ONE_PLACE;
      const wait = last.at + TOO_SOON - Date.now();
      if (isThere && wait > 0) await this.page().waitForTimeout(wait);
      await tap.call(this, options);
      last = { ...next, at: Date.now() };
    };
  }
}

/** Two taps at one place, 300 ms apart. A busy page hears of the second one late, but knows when it was made. */
export async function tapTwice(control: Locator): Promise<void> {
  await control.tap({ trial: true });
  await control.evaluate(async (element) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    const place = { clientX: x + width / 2, clientY: y + height / 2 };
    const start = performance.now();
    const tap = (timeStamp: number) => {
      const click = new MouseEvent('click', {
        ...place,
        detail: 1,
        bubbles: true,
        cancelable: true,
      });
      Object.defineProperty(click, 'timeStamp', { value: timeStamp });
      document.elementFromPoint(place.clientX, place.clientY)?.dispatchEvent(click);
    };
    tap(start);
    await new Promise((resolve) => setTimeout(resolve, 450));
    tap(start + 300);
  });
}
