import { AxeBuilder } from '@axe-core/playwright';
import {
  type BrowserContext,
  expect,
  type Page,
  type Request,
  type Route,
  test as base,
} from '@playwright/test';
import type { AgencyKind } from '../sandbox/data/agency.ts';
import { type Platform, startPlatform } from '../sandbox/platform.ts';
import settings from '../sandbox/settings.json' with { type: 'json' };
import { World } from '../sandbox/world.ts';
import type { MobilePermission } from '../src/app/core/settings/mobile-permission.ts';
import { tapPatiently } from './thumb.ts';

export { expect };

/** The platform of one walk, which also says which failures belong to the story. */
export interface WalkPlatform extends Platform {
  /** Failed requests to these addresses, and what the console says of them, are no fault of the app. */
  expectErrors(...addresses: RegExp[]): void;
  readonly expected: readonly RegExp[];
}

/**
 * A walk with a platform of its own, which serves the built app. It fails on errors in the console and on
 * requests that are answered with an error nobody expected.
 */
export const test = base.extend<{
  /** What the agency has switched on, and which fields it requires. */
  agency: AgencyKind;
  platform: WalkPlatform;
  faults: undefined;
}>({
  agency: ['usual', { option: true }],
  platform: async ({ agency }, use) => {
    const platform = await startPlatform({ world: new World(agency), www: 'www' });
    const expected: RegExp[] = [];
    await use(
      Object.assign(platform, {
        expected,
        expectErrors: (...addresses: RegExp[]) => void expected.push(...addresses),
      }),
    );
    await platform.close();
  },
  baseURL: ({ platform }, use) => use(platform.url),
  page: async ({ page }, use) => {
    tapPatiently(page);
    watchRequests(page);
    await use(page);
  },
  faults: [
    async ({ context, platform }, use) => {
      await redirectAgencyPages(context, platform);
      const faults = watchForFaults(context);
      await use(undefined);
      const unexpected = faults.filter(
        (fault) => !platform.expected.some((each) => each.test(fault)),
      );
      expect(unexpected, 'faults during the walk').toEqual([]);
    },
    { auto: true },
  ],
});

/** The build names the agency's pages where `npm start` serves them; here this walk's platform does. */
async function redirectAgencyPages(context: BrowserContext, platform: Platform): Promise<void> {
  const { origin } = new URL(settings.privacyPolicyUrl);
  await context.route(`${origin}/**`, async (route) => {
    const url = route.request().url().replace(origin, platform.url);
    await route.fulfill({ response: await route.fetch({ url }) });
  });
}

function watchForFaults(context: BrowserContext): string[] {
  const faults: string[] = [];
  context.on('weberror', (error) => {
    const { stack, message } = error.error();
    faults.push(`page: ${stack || message}`);
  });
  context.on('console', (message) => {
    // Failed requests are judged by their address, below.
    const ofRequest = message.text().startsWith('Failed to load resource');
    if (message.type() === 'error' && !ofRequest) faults.push(`console: ${message.text()}`);
  });
  context.on('response', (response) => {
    if (response.status() < 400) return;
    faults.push(`${response.status()} ${response.request().method()} ${response.url()}`);
  });
  context.on('requestfailed', (request) => {
    const reason = request.failure()?.errorText ?? '';
    // A page that is left drops the requests it still has under way.
    if (reason !== 'net::ERR_ABORTED')
      faults.push(`${reason} ${request.method()} ${request.url()}`);
  });
  return faults;
}

const requests = new WeakMap<Page, { underWay: Set<Request>; count: number }>();

function watchRequests(page: Page): void {
  const known = { underWay: new Set<Request>(), count: 0 };
  requests.set(page, known);
  page.on('request', (request) => {
    known.underWay.add(request);
    known.count += 1;
  });
  for (const end of ['requestfinished', 'requestfailed'] as const) {
    page.on(end as 'requestfinished', (request) => known.underWay.delete(request));
  }
  let newPage: Request | undefined;
  page.on('response', (response) => {
    const request = response.request();
    if (request.isNavigationRequest() && request.frame() === page.mainFrame()) newPage = request;
  });
  // The page before is left now; the browser doesn't tell the end of all that it had under way.
  page.on('framenavigated', () => {
    if (!newPage) return;
    known.underWay = new Set([...known.underWay].filter((each) => each === newPage));
    newPage = undefined;
  });
}

/**
 * Whatever would follow from all that has happened is there, however slow the machine is: nothing is asked for any
 * more, and the page has had time to spare. Calls that the walk itself holds back are named.
 */
export async function settle(page: Page, { held }: { readonly held?: RegExp } = {}): Promise<void> {
  const known = requests.get(page);
  if (!known) throw new Error('Only the page of the walk itself is watched.');
  const awaited = () =>
    [...known.underWay].map((each) => each.url()).filter((url) => !held?.test(url));
  let before: number;
  do {
    await expect.poll(awaited).toEqual([]);
    before = known.count;
    await page.evaluate(async () => {
      for (let moment = 0; moment < 10; moment += 1) {
        await new Promise((resolve) => setTimeout(resolve, 50));
        await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
      }
    });
  } while (known.count > before);
}

/** Such calls have to wait until the given function is called. */
export async function hold(page: Page, address: RegExp): Promise<() => void> {
  const { promise, resolve } = Promise.withResolvers<true>();
  await page.route(address, async (route) => {
    await promise;
    await route.continue();
  });
  return () => resolve(true);
}

/** Switches features of the agency off, for everybody. */
export function withdraw({ world }: WalkPlatform, ...keys: readonly MobilePermission[]): void {
  const { agency } = world;
  agency.permissions = agency.permissions.filter((each) => !keys.includes(each));
  agency.configuration.mobilePermissions = agency.permissions;
}

/** For `page.route`: the platform does what it is asked, but the app doesn't hear of it. */
export async function loseAnswer(route: Route): Promise<void> {
  await route.fetch();
  await route.abort('connectionreset');
}

/** The same where the doors of a lift close then: until `setOffline(false)` nobody can tell what has become of it. */
export async function loseNetwork(route: Route): Promise<void> {
  await route.fetch();
  await route.request().frame().page().context().setOffline(true);
  await route.abort('connectionreset');
}

/** The doors close before it has left: it never arrives. */
export async function loseRequest(route: Route): Promise<void> {
  await route.request().frame().page().context().setOffline(true);
  await route.abort('connectionreset');
}

/** The phone ends the app a moment after the last touch: what was typed is kept with the next frame. */
export async function endApp(page: Page): Promise<void> {
  await page.evaluate(() => new Promise(requestAnimationFrame));
  await page.goto('about:blank');
}

/** Where the phone has noticed the lost network, its notice stands over the words. */
export async function hearThatNobodyKnows(page: Page): Promise<void> {
  const notice = page.getByRole('alertdialog').filter({ hasText: 'No Internet connection found.' });
  const words = page.getByText('can’t tell whether this has arrived').first();
  await expect(words).toBeAttached();
  if (await page.evaluate(() => !navigator.onLine)) {
    await notice.getByRole('button', { name: 'Okay' }).click();
    await expect(notice).toBeHidden();
  }
  await expect(words).toBeVisible();
}

/** Fails on serious faults for people who use a screen reader, a keyboard or large text. */
export async function checkAccessibility(page: Page): Promise<void> {
  // Ionic keeps the pages below the shown one in the document.
  const { violations } = await new AxeBuilder({ page })
    .exclude('.ion-page-hidden')
    .exclude('.ion-page-invisible')
    .options({ resultTypes: ['violations'] })
    // Otherwise it opens a page of its own, only to add up the results of frames from other hosts.
    .setLegacyMode()
    .analyze();
  const serious = violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .map(
      ({ id, help, nodes }) => `${id}: ${help}\n  ${nodes.map((each) => each.html).join('\n  ')}`,
    );
  expect(serious, 'accessibility').toEqual([]);
}
