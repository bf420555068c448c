/** Milliseconds in which a person reads what has become of it. */
const READS = 10_000;

let followed = 0;
let awaited = 0;
let told = -Infinity;

/** While this runs, a call that breaks off isn't the end: whoever started it goes on, and tells how it ended. */
export async function follow<Result>(work: () => Promise<Result>): Promise<Result> {
  followed++;
  try {
    return await work();
  } finally {
    followed--;
  }
}

export const isFollowed = () => followed > 0;

/** While this runs, somebody waits for what becomes of something, or reads that nobody can tell yet. */
export async function awaitOutcome<Result>(work: () => Promise<Result>): Promise<Result> {
  awaited++;
  try {
    return await work();
  } finally {
    awaited--;
    told = performance.now();
  }
}

/** A notice of the lost network would cover what the screen says of it. */
export const isOutcomeRead = () => awaited > 0 || performance.now() - told < READS;

/** The moment, by `performance.now()`, at which somebody has last heard of one. */
export const lastOutcome = () => told;
