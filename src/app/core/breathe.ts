/** Lets the browser draw and hear taps before the next piece of work: a slow phone is busy with each for long. */
export const breathe = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));
