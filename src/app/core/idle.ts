import { afterNextRender, ApplicationRef, inject, type Signal, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { breathe } from './breathe';
import { NetworkStatus } from './device/network-status';

/** Milliseconds. One call follows the other: only a pause tells that a screen has all that it wants. */
const PAUSE = 300;

/** Resolves when nothing is asked for any more, and nothing else happens. */
export async function idle(app: ApplicationRef): Promise<void> {
  do {
    await app.whenStable();
    await new Promise((resolve) => setTimeout(resolve, PAUSE));
  } while (!(await firstValueFrom(app.isStable)));
  await new Promise<void>((resolve) => {
    // Safari has no idle callback.
    if ('requestIdleCallback' in window) requestIdleCallback(() => resolve());
    else setTimeout(resolve, 200);
  });
}

/** Goes on when the work is done, or after so many milliseconds without it. */
export async function waitAtMost(milliseconds: number, work: Promise<unknown>): Promise<void> {
  await Promise.race([work, new Promise((resolve) => setTimeout(resolve, milliseconds))]);
}

/** Turns true a moment after the component is first drawn: what waits for it is drawn in a step of its own. */
export function firstDrawn(): Signal<boolean> {
  const isDrawn = signal(false);
  const app = inject(ApplicationRef);
  const draw = () => {
    isDrawn.set(true);
    // Left to the next frame, it would wait for all that the browser has put off.
    app.tick();
  };
  afterNextRender(() => void breathe().then(draw));
  return isDrawn.asReadonly();
}

/** Lets a component fetch code that it will need at a tap. */
export function preload(load: () => Promise<unknown>): void {
  const network = inject(NetworkStatus);
  void idle(inject(ApplicationRef))
    // Some browsers never ask a second time for a file that they failed to get.
    .then(() => (network.isAmple() ? load() : undefined))
    .catch(() => undefined);
}
