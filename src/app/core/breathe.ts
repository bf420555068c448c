/** Not every browser has it. */
const { scheduler } = window as Partial<Window>;

/**
 * Lets the browser draw and hear taps before the next piece of work: a slow phone is busy with each for long. Where
 * the browser can tell, it puts off chores of its own until then, as keeping the code for the next start.
 */
export const breathe = (): Promise<void> =>
  scheduler && 'yield' in scheduler
    ? scheduler.yield()
    : new Promise((resolve) => setTimeout(resolve));
