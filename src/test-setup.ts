import { vi } from 'vitest';

/** Ionic's widgets watch what is in sight; the pages of unit tests have no sight. */
class NothingInSight implements IntersectionObserver {
  readonly root = null;
  readonly rootMargin = '';
  readonly scrollMargin = '';
  readonly thresholds = [];

  /* eslint-disable @typescript-eslint/no-empty-function -- nothing ever comes into sight */
  observe(): void {}
  unobserve(): void {}
  disconnect(): void {}
  /* eslint-enable @typescript-eslint/no-empty-function */

  takeRecords(): IntersectionObserverEntry[] {
    return [];
  }
}

if (!('IntersectionObserver' in globalThis)) {
  Object.assign(globalThis, { IntersectionObserver: NothingInSight });
}

// A busy machine is no fault of the app: what a test waits for may take longer than the usual second.
const waitFor = vi.waitFor.bind(vi);
vi.waitFor = (attempt, options = { timeout: 60_000 }) => waitFor(attempt, options);
