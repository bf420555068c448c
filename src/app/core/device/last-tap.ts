import { Service } from '@angular/core';

/** Milliseconds in which a tap has led to its call. */
const JUST_NOW = 1000;

/** Tells what a person has just asked for from what the app does by itself. */
@Service()
export class LastTap {
  private at = -Infinity;

  constructor() {
    const note = () => (this.at = performance.now());
    // A list refreshes while the finger that pulls it is still down.
    for (const event of ['click', 'ionRefresh']) document.addEventListener(event, note, true);
  }

  /** The moment of one that was just made, by `performance.now()`. */
  get recent(): number | undefined {
    return performance.now() - this.at < JUST_NOW ? this.at : undefined;
  }

  /** The tap only closed something. */
  forget(): void {
    this.at = -Infinity;
  }
}
