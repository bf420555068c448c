import type { Locator, Page } from '@playwright/test';
import jsQR from 'jsqr';
import { choose } from './choose.ts';

/** The screens through which a candidate and the agency reach each other. */
export class AgencyScreens {
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
  }

  async write(details: string): Promise<void> {
    await this.field('Details').fill(details);
    await this.tap('Submit');
  }

  async referFriend(friend: { name: readonly [string, string]; email: string }): Promise<void> {
    const [firstName, lastName] = friend.name;
    await this.field('Referral First Name').fill(firstName);
    await this.field('Referral Last Name').fill(lastName);
    await this.field('Email Address').fill(friend.email);
    await choose(this.#page.getByRole('combobox', { name: 'Profession' }), 'Registered Nurse');
  }

  field(name: string): Locator {
    return this.#page.getByRole('textbox', { name });
  }

  async tap(name: string): Promise<void> {
    await this.#page.getByRole('button', { name }).click();
  }

  /** What the camera of another phone reads at arm's length. */
  async scan(): Promise<string | undefined> {
    const picture = (
      await this.#page.locator('app-qr-code').locator('visible=true').screenshot()
    ).toString('base64');
    const size = 140;
    const points = await this.#page.evaluate(
      async ([data, seen]) => {
        const image = await createImageBitmap(
          new Blob([Uint8Array.from(atob(data), (letter) => letter.charCodeAt(0))]),
        );
        const context = new OffscreenCanvas(seen, seen).getContext('2d');
        context?.drawImage(image, 0, 0, seen, seen);
        return [...(context?.getImageData(0, 0, seen, seen).data ?? [])];
      },
      [picture, size] as const,
    );
    return jsQR.default(Uint8ClampedArray.from(points), size, size)?.data;
  }
}
