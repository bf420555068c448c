/*
 * Plays a soft keyboard over the app in two ways and checks where the focused field ends up. One
 * test shrinks the viewport and emits the phone's Keyboard events; the other replaces the visual
 * viewport, so that only the reported height shrinks. Both hand a show and hide pair to the same
 * helper, which measures field positions against the middle of the height that is left. A last
 * test checks when focus draws an outline.
 */
import type { Locator, Page } from '@playwright/test';
import { playPhone } from './phone.ts';
import { ApplicationsScreen } from './screens/applications.ts';
import { GeneralInformation } from './screens/general-information.ts';
import { LoginScreen } from './screens/login.ts';
import { Shell } from './screens/shell.ts';
import { expect, test } from './walk.ts';

/** What a keyboard leaves of the screen. */
const LEFT = 500;

test('on a phone the field that one types in stands in the middle, and nothing else is fixed', async ({
  page,
}) => {
  test.slow();
  const phone = await playPhone(page, { platform: 'ios' });
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await login.fingerprintOffer.getByRole('button', { name: 'Not Now' }).click();
  await typeInTheMiddle(page, {
    async show() {
      // The phone makes the app smaller by itself.
      await page.setViewportSize({ width: 390, height: LEFT });
      // The numbers must agree: of 844 pixels 500 are left, so the keyboard is reported as 344
      // high.
      await phone.emit('Keyboard.keyboardDidShow', { keyboardHeight: 844 - LEFT });
    },
    async hide() {
      await page.setViewportSize({ width: 390, height: 844 });
      await phone.emit('Keyboard.keyboardDidHide');
    },
  });
  // A real keyboard shows no more than a bar.
  await phone.emit('Keyboard.keyboardDidShow', { keyboardHeight: 55 });
  await expect(new GeneralInformation(page).save).toBeVisible();
});

test('the same in the phone’s browser, which lays its keyboard over the page', async ({ page }) => {
  test.slow();
  // Has to be registered before the first page opens. It then runs ahead of the app's own scripts
  // at each load, so the app finds the replaced viewport from the start.
  await page.addInitScript(coverByKeyboard);
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await expect(page).toHaveURL(/dashboard/);
  await typeInTheMiddle(page, {
    // The callback runs in the page and can't see LEFT, so the number is passed as an argument.
    show: () => page.evaluate((left) => window.leave(left), LEFT),
    hide: () => page.evaluate(() => window.leave(innerHeight)),
  });

  // The tap that leaves the search field still hits what it was meant for.
  await new GeneralInformation(page).choice('Tax Home State').tap();
  const states = page.locator('app-select-modal');
  await states.getByRole('searchbox').fill('Ore');
  await page.evaluate((left) => window.leave(left), LEFT);
  const oregon = states.getByRole('option', { name: 'Oregon' });
  await oregon.tap();
  await expect(oregon).toHaveAttribute('aria-selected', 'true');

  // On a small sheet nothing lies over the field, either.
  await page.evaluate(() => window.leave(innerHeight));
  const list = await ApplicationsScreen.open(page);
  const offer = await list.openOffer('Northfield Medical Center');
  await offer.button('Add Conditions').tap();
  await page.evaluate((left) => window.leave(left), LEFT);
  // The tap is itself the check: Playwright waits until the field would receive it, and fails if
  // something else keeps covering that point.
  await offer.answer.getByRole('textbox').tap();
});

test('a ring shows the focus to who moves by keys, and a field always has its frame', async ({
  page,
}) => {
  const { email } = await LoginScreen.open(page);
  const button = page.getByRole('button', { name: 'Forgot Password?' });
  await button.focus();
  await expect(button).toHaveCSS('outline-style', 'none');
  await email.focus();
  await expect(email).toHaveCSS('outline-style', 'solid');
  // A phone's own keyboard types, too.
  await email.pressSequentially('jonah');
  // Typed letters don't count as moving by keys, so the button still has no outline. Only the Tab
  // below changes that.
  await button.focus();
  await expect(button).toHaveCSS('outline-style', 'none');
  await email.press('Tab');
  await button.focus();
  await expect(button).toHaveCSS('outline-style', 'solid');
});

async function typeInTheMiddle(
  page: Page,
  keyboard: { readonly show: () => Promise<void>; readonly hide: () => Promise<void> },
): Promise<void> {
  const general = await GeneralInformation.open(page);
  const { tabs } = new Shell(page);
  await general.text('SSN').tap();
  await keyboard.show();
  await expect(general.save).toBeHidden();
  await expect(tabs).toBeHidden();
  await standsInTheMiddle(general.text('SSN'));
  const next = general.text('Emergency Contact Address');
  await next.tap();
  await standsInTheMiddle(next);
  await keyboard.hide();
  await expect(general.save).toBeVisible();
  await expect(tabs).toBeVisible();
}

async function standsInTheMiddle(field: Locator): Promise<void> {
  await expect
    .poll(async () => {
      const box = await field.boundingBox();
      // Distance between the field's middle and 250, the middle of what is left. A field at 230
      // with a height of 44 has its middle at 252, which gives 2. Without a box the result is 250,
      // so the poll goes on instead of passing.
      return Math.abs((box?.y ?? 0) + (box?.height ?? 0) / 2 - LEFT / 2);
    })
    .toBeLessThan(40);
}

declare global {
  interface Window {
    leave: (height: number) => void;
  }
}

/** Runs in the page: a browser tells by its visual viewport what the keyboard leaves. */
function coverByKeyboard(): void {
  let height: number | undefined;
  // Has to be an event target, so that listeners for resize can be attached. Until a height is
  // set, the getter answers with the full inner height.
  const seen = Object.defineProperties(new EventTarget(), {
    height: { get: () => height ?? innerHeight },
    offsetTop: { value: 0 },
    scale: { value: 1 },
  });
  Object.defineProperty(window, 'visualViewport', { value: seen });
  window.leave = (left) => {
    height = left;
    // The height is set before the event goes out, because listeners read it while they handle the
    // event.
    seen.dispatchEvent(new Event('resize'));
  };
}
